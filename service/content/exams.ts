/** The data of the catalogue: categories, their exams and subjects. `catalogue.ts` finds things in it. */

export interface Category {
  /**
   * A multiple of ten, written by hand. The exams of a category share its first digit, as 101 and
   * 112 do under 10, though no code checks this. Exam ids have three digits and subject ids four,
   * so the three kinds of id don't overlap.
   */
  id: number
  name: string
}

export interface Subject {
  /**
   * Follows from the position in the exam: the second subject of exam 101 is 1012.
   * `filmsBySubject` in `films.ts` has such ids as its keys, so a subject that moves would take
   * over the films of another.
   */
  id: number
  /**
   * Either written by hand or made from the exam's code and the position, as `yijian-1`. A written
   * one need not begin with the exam's code: `jiaozi-suzhi` belongs to the exam `jiaozi-zhongxue`.
   * To get from a subject to its exam, use `classPath` and not the code.
   */
  code: string
  /**
   * Not unique in the catalogue. 经济法 is a subject of exams 202 and 203, with the ids 2023 and
   * 2034, so a name identifies a subject only together with its exam.
   */
  name: string
  shortName: string
  /** The former name of the subject. */
  historyName?: string
  /** What people also call the subject. Needed only for names that a search doesn't find by the names above. */
  otherNames?: string[]
  /** The ids from the category down, such as "-10-101-1011-". */
  classPath: string
}

/**
 * Built by `readExam` once, when the module loads. Those who import `exams` share the same
 * objects, so sorting `subjects` in place or setting a field would change them for the others too.
 */
export interface Exam {
  /**
   * Written by hand and independent of the place in the list: 410 stands before 402. Exams can
   * therefore be reordered within a category without changing an id. The ids of subjects and
   * guides are computed from this one, so a new id changes those as well.
   */
  id: number
  categoryId: number
  /**
   * Has no fixed relation to `initial`: exam 107 has the code `xiaofang`, yet is listed under Y,
   * as its name begins with 一级. Some codes contain a hyphen, such as `hushi-chuji`, so a hyphen
   * doesn't tell a subject's code from an exam's.
   */
  code: string
  name: string
  shortName: string
  /** What people also call the exam. Needed only for names that a search doesn't find by the names above. */
  otherNames?: string[]
  /** The letter under which alphabetical lists show the exam. */
  initial: string
  /**
   * Ends in the exam's own id, such as "-10-101-", and begins the path of each of its subjects.
   * The hyphens at both ends keep ids apart: a search for "-101-" can't match the digits at the
   * start of "-1011-".
   */
  classPath: string
  /** The day on which the exam is held every year, approximately. */
  examDay: { month: number, day: number }
  /** Whether each province holds its own exam, so that the app asks for the region. */
  byRegion: boolean
  /** Whether a college holds the exam. The banks of such exams are open to students. */
  isCollege: boolean
  subjects: Subject[]
}

/** A subject needs only a name. Its id is made from its position, so new subjects have to be added at the end. */
type WrittenSubject = string | Pick<Subject, 'name' | 'historyName' | 'otherNames'> & { code?: string, shortName?: string }

/**
 * What has to be typed for an exam; `readExam` adds the rest. `categoryId` and `classPath` are not
 * part of it, because they follow from the category around the exam and could otherwise contradict
 * it. A flag that is left out becomes false.
 */
interface WrittenExam extends Pick<Exam, 'id' | 'initial' | 'code' | 'name' | 'shortName'>, Partial<Pick<Exam, 'otherNames' | 'byRegion' | 'isCollege'>> {
  /**
   * Month first, counted from 1: `[6, 1]` is 1 June. The months of a JavaScript `Date` count from
   * 0, so code that makes a date of it has to subtract one.
   */
  day: [month: number, day: number]
  /**
   * Both forms may stand in one list, as in exam 410, and the position counts the same for both.
   * The object form is needed when a subject has a code, a short name, a former name or other
   * names of its own.
   */
  subjects: WrittenSubject[]
}

/**
 * Gives the literals below their type. Without it, `day: [6, 1]` would be inferred as `number[]`,
 * which doesn't fit the pair that `readExam` expects. As a constant that is called while `written`
 * is being built, it has to stand above it.
 */
const category = (id: number, name: string, exams: WrittenExam[]) => ({ id, name, exams })

// in each category, exams with questions come first
const written = [
  category(10, '建筑工程', [
    {
      id: 101, initial: 'E', code: 'erjian', name: '二级建造师', shortName: '二建', day: [6, 1], byRegion: true,
      subjects: [
        { code: 'erjian-guanli', name: '建设工程施工管理', shortName: '施工管理' },
        { code: 'erjian-fagui', name: '建设工程法规及相关知识', shortName: '工程法规' },
        { code: 'erjian-jianzhu', name: '建筑工程管理与实务', shortName: '建筑实务' },
      ],
    },
    {
      id: 102, initial: 'Y', code: 'yijian', name: '一级建造师', shortName: '一建', day: [9, 12],
      subjects: ['建设工程经济', '建设工程项目管理', '建设工程法规及相关知识', '建筑工程管理与实务', '市政公用工程管理与实务', '机电工程管理与实务'],
    },
    {
      id: 103, initial: 'Y', code: 'yizao', name: '一级造价工程师', shortName: '一级造价', otherNames: ['造价师'], day: [10, 17],
      subjects: ['建设工程造价管理', '建设工程计价', '建设工程技术与计量', '建设工程造价案例分析'],
    },
    {
      id: 104, initial: 'E', code: 'erzao', name: '二级造价工程师', shortName: '二级造价', otherNames: ['造价师'], day: [10, 25], byRegion: true,
      subjects: ['建设工程造价管理基础知识', '建设工程计量与计价实务'],
    },
    {
      id: 105, initial: 'J', code: 'jianli', name: '监理工程师', shortName: '监理', day: [5, 16],
      subjects: ['建设工程监理基本理论和相关法规', '建设工程合同管理', '建设工程目标控制', '建设工程监理案例分析'],
    },
    {
      id: 106, initial: 'Z', code: 'zhuan', name: '中级注册安全工程师', shortName: '注安', day: [10, 24],
      subjects: ['安全生产法律法规', '安全生产管理', '安全生产技术基础', '安全生产专业实务'],
    },
    {
      id: 107, initial: 'Y', code: 'xiaofang', name: '一级注册消防工程师', shortName: '一消', day: [11, 7],
      subjects: ['消防安全技术实务', '消防安全技术综合能力', '消防安全案例分析'],
    },
    {
      id: 108, initial: 'Z', code: 'zixun', name: '咨询工程师（投资）', shortName: '咨询工程师', day: [4, 11],
      subjects: ['宏观经济政策与发展规划', '工程项目组织与管理', '项目决策分析与评价', '现代咨询方法与实务'],
    },
    {
      id: 109, initial: 'H', code: 'huanping', name: '环境影响评价工程师', shortName: '环评', day: [6, 13],
      subjects: ['环境影响评价相关法律法规', '环境影响评价技术导则与标准', '环境影响评价技术方法', '环境影响评价案例分析'],
    },
    {
      id: 110, initial: 'Z', code: 'cehui', name: '注册测绘师', shortName: '测绘师', day: [9, 12],
      subjects: ['测绘综合能力', '测绘管理与法律法规', '测绘案例分析'],
    },
    {
      id: 111, initial: 'F', code: 'fanggu', name: '房地产估价师', shortName: '房产估价', day: [11, 14],
      subjects: ['房地产制度法规政策', '房地产估价原理与方法', '房地产估价基础与实务', '土地估价基础与实务'],
    },
    {
      id: 112, initial: 'G', code: 'gonglu-jiance', name: '公路水运工程试验检测师', shortName: '试验检测', day: [6, 27],
      subjects: ['公共基础', '道路工程', '桥梁隧道工程'],
    },
  ]),
  category(20, '财会金融', [
    {
      id: 201, initial: 'C', code: 'chukuai', name: '初级会计专业技术资格', shortName: '初级会计', day: [5, 17],
      subjects: [
        { code: 'chukuai-shiwu', name: '初级会计实务', shortName: '会计实务' },
        { code: 'chukuai-jingjifa', name: '经济法基础', shortName: '经济法' },
      ],
    },
    {
      id: 202, initial: 'Z', code: 'zhongkuai', name: '中级会计专业技术资格', shortName: '中级会计', day: [9, 5],
      subjects: ['中级会计实务', '财务管理', '经济法'],
    },
    {
      id: 203, initial: 'Z', code: 'zhukuai', name: '注册会计师', shortName: '注会', otherNames: ['CPA'], day: [8, 29],
      subjects: ['会计', '审计', '财务成本管理', '经济法', '税法', '公司战略与风险管理'],
    },
    {
      id: 204, initial: 'S', code: 'shuiwu', name: '税务师', shortName: '税务师', otherNames: ['注税'], day: [11, 14],
      subjects: ['税法（一）', '税法（二）', '涉税服务实务', '涉税服务相关法律', '财务与会计'],
    },
    {
      id: 205, initial: 'J', code: 'jijin', name: '基金从业资格', shortName: '基金从业', day: [5, 23],
      subjects: ['基金法律法规、职业道德与业务规范', '证券投资基金基础知识', '私募股权投资基金基础知识'],
    },
    {
      id: 206, initial: 'Q', code: 'qihuo', name: '期货从业资格', shortName: '期货从业', day: [5, 16],
      subjects: ['期货基础知识', '期货法律法规'],
    },
    {
      id: 207, initial: 'Y', code: 'yinhang', name: '银行业专业人员初级资格', shortName: '银行从业', day: [6, 13],
      subjects: ['银行业法律法规与综合能力', '个人理财', '风险管理', '公司信贷', '个人贷款', '银行管理'],
    },
    {
      id: 208, initial: 'Z', code: 'zhengquan', name: '证券行业专业人员水平评价', shortName: '证券从业', otherNames: ['证券从业资格'], day: [6, 27],
      subjects: ['证券市场基本法律法规', '金融市场基础知识'],
    },
    {
      id: 209, initial: 'T', code: 'tongji', name: '统计专业技术初级资格', shortName: '初级统计师', day: [11, 1],
      subjects: ['统计学和统计法基础知识', '统计专业知识和实务'],
    },
    {
      id: 210, initial: 'G', code: 'gaokuai', name: '高级会计专业技术资格', shortName: '高级会计', day: [5, 16],
      subjects: ['高级会计实务'],
    },
  ]),
  category(30, '医药卫生', [
    {
      id: 301, initial: 'H', code: 'hushi', name: '护士执业资格', shortName: '护士资格', otherNames: ['护考'], day: [4, 13],
      subjects: [
        { code: 'hushi-shiwu', name: '专业实务' },
        { code: 'hushi-shijian', name: '实践能力' },
      ],
    },
    {
      id: 302, initial: 'L', code: 'linchuang', name: '临床执业医师', shortName: '临床医师', day: [8, 22],
      subjects: ['基础医学综合', '医学人文综合', '临床医学综合', '预防医学综合'],
    },
    {
      id: 303, initial: 'K', code: 'kouqiang', name: '口腔执业医师', shortName: '口腔医师', otherNames: ['牙医'], day: [8, 22],
      subjects: ['基础医学综合', '医学人文综合', '口腔医学综合'],
    },
    {
      id: 304, initial: 'Z', code: 'zhongyi', name: '中医执业医师', shortName: '中医医师', day: [8, 22],
      subjects: ['中医基础', '中医经典', '中医临床', '西医综合', '医学人文'],
    },
    {
      id: 305, initial: 'Z', code: 'yaoshi', name: '执业药师（药学）', shortName: '执业药师', day: [10, 31],
      subjects: ['药学专业知识（一）', '药学专业知识（二）', '药学综合知识与技能', '药事管理与法规'],
    },
    {
      id: 306, initial: 'C', code: 'hushi-chuji', name: '初级护师', shortName: '护师', day: [4, 11],
      subjects: ['基础知识', '相关专业知识', '专业知识', '专业实践能力'],
    },
    {
      id: 307, initial: 'N', code: 'neike', name: '内科主治医师', shortName: '内科主治', day: [4, 18],
      subjects: ['基础知识', '相关专业知识', '专业知识', '专业实践能力'],
    },
    {
      id: 308, initial: 'W', code: 'waike', name: '外科主治医师', shortName: '外科主治', day: [4, 18],
      subjects: ['基础知识', '相关专业知识', '专业知识', '专业实践能力'],
    },
    {
      id: 309, initial: 'X', code: 'xiangcun', name: '乡村全科执业助理医师', shortName: '乡村全科', otherNames: ['乡村医生'], day: [8, 22],
      subjects: ['医学人文', '公共卫生', '全科医疗'],
    },
  ]),
  category(40, '教师教育', [
    {
      id: 401, initial: 'J', code: 'jiaozi-zhongxue', name: '教师资格（中学）', shortName: '中学教资', otherNames: ['初中教师', '高中教师', '老师资格'], day: [3, 9],
      subjects: [
        { code: 'jiaozi-suzhi', name: '综合素质' },
        { code: 'jiaozi-zhishi', name: '教育知识与能力', shortName: '教育知识' },
      ],
    },
    {
      id: 410, initial: 'J', code: 'jiaozhao', name: '教师招聘', shortName: '教师招聘', otherNames: ['教师编', '老师编'], day: [4, 25], byRegion: true,
      subjects: [
        { code: 'jiaozhao-jiaozong', name: '教育综合知识', shortName: '教育综合' },
        '语文',
        '数学',
        '英语',
        '物理',
        '化学',
        '生物',
        '历史',
        '地理',
        { code: 'jiaozhao-daofa', name: '道德与法治', historyName: '思想品德' },
        { code: 'jiaozhao-xinxi', name: '信息科技', historyName: '信息技术' },
        '体育与健康',
      ],
    },
    {
      id: 402, initial: 'J', code: 'jiaozi-xiaoxue', name: '教师资格（小学）', shortName: '小学教资', otherNames: ['老师资格'], day: [3, 9],
      subjects: ['综合素质', '教育教学知识与能力'],
    },
    {
      id: 403, initial: 'J', code: 'jiaozi-youer', name: '教师资格（幼儿园）', shortName: '幼儿教资', otherNames: ['幼师', '老师资格'], day: [3, 9],
      subjects: ['综合素质', '保教知识与能力'],
    },
    {
      id: 404, initial: 'T', code: 'tegang', name: '特岗教师招聘', shortName: '特岗教师', day: [7, 12], byRegion: true,
      subjects: ['教育理论基础', '学科专业知识'],
    },
    {
      id: 405, initial: 'G', code: 'gaoxiao', name: '高校教师资格', shortName: '高校教资', otherNames: ['大学教师', '大学老师'], day: [10, 18], byRegion: true,
      subjects: ['高等教育学', '高等教育心理学', '高等教育法规概论', '高校教师职业道德修养'],
    },
    {
      id: 406, initial: 'P', code: 'putonghua', name: '普通话水平测试', shortName: '普通话', day: [4, 18],
      subjects: ['字词读音'],
    },
    {
      id: 407, initial: 'B', code: 'baoyu', name: '保育师', shortName: '保育师', day: [6, 20],
      subjects: ['理论知识', '操作技能'],
    },
  ]),
  category(50, '职业技能', [
    {
      id: 501, initial: 'D', code: 'diya-diangong', name: '低压电工作业', shortName: '低压电工', otherNames: ['特种作业'], day: [6, 20],
      subjects: ['安全技术理论'],
    },
    {
      id: 502, initial: 'G', code: 'gaoya-diangong', name: '高压电工作业', shortName: '高压电工', otherNames: ['特种作业'], day: [6, 20],
      subjects: ['安全技术理论'],
    },
    {
      id: 503, initial: 'R', code: 'hanjie', name: '熔化焊接与热切割作业', shortName: '焊工', otherNames: ['电焊', '特种作业'], day: [6, 20],
      subjects: ['安全技术理论'],
    },
    {
      id: 504, initial: 'C', code: 'chache', name: '叉车司机', shortName: '叉车司机', day: [6, 20],
      subjects: ['理论知识'],
    },
    {
      id: 505, initial: 'B', code: 'baoan', name: '保安员', shortName: '保安员', day: [6, 20],
      subjects: ['理论知识'],
    },
    {
      id: 506, initial: 'X', code: 'xiaofang-caozuo', name: '消防设施操作员', shortName: '消防操作员', otherNames: ['消控', '中控'], day: [6, 20],
      subjects: ['基础知识', '监控操作', '检测维修保养'],
    },
    {
      id: 507, initial: 'M', code: 'meirong', name: '美容师', shortName: '美容师', day: [6, 20],
      subjects: ['理论知识', '操作技能'],
    },
    {
      id: 508, initial: 'Q', code: 'qixiu', name: '汽车维修工', shortName: '汽修工', day: [6, 20],
      subjects: ['理论知识', '操作技能'],
    },
    {
      id: 509, initial: 'Y', code: 'yanglao', name: '养老护理员', shortName: '养老护理', day: [6, 20],
      subjects: ['理论知识', '操作技能'],
    },
  ]),
  category(60, '学历提升', [
    {
      id: 601, initial: 'D', code: 'daxue', name: '大学公共课期末考试', shortName: '大学公共课', day: [1, 8], isCollege: true,
      subjects: ['高等数学', '线性代数', '概率论与数理统计', '大学物理'],
    },
    {
      id: 602, initial: 'C', code: 'chengkao', name: '成人高考（专升本）', shortName: '成考专升本', day: [10, 17], byRegion: true,
      subjects: ['政治', '英语', '高等数学（一）', '高等数学（二）', '大学语文', '民法', '教育理论', '医学综合'],
    },
    {
      id: 603, initial: 'Z', code: 'zikao', name: '自学考试公共课', shortName: '自考', otherNames: ['高等教育自学考试'], day: [4, 11], byRegion: true,
      subjects: ['中国近现代史纲要', { name: '马克思主义基本原理', otherNames: ['马原'] }, '英语（专升本）', '大学语文'],
    },
    {
      id: 604, initial: 'K', code: 'kaoyan', name: '考研公共课', shortName: '考研', otherNames: ['硕士研究生招生'], day: [12, 19],
      subjects: ['思想政治理论', '英语（一）', '英语（二）', '数学（一）', '数学（二）', '数学（三）'],
    },
    {
      id: 605, initial: 'T', code: 'tongzhao', name: '统招专升本', shortName: '专升本', day: [4, 18], byRegion: true,
      subjects: ['大学英语', '高等数学', '大学语文', '计算机基础'],
    },
    {
      id: 606, initial: 'G', code: 'guanlian', name: '管理类联考', shortName: '管理类联考', otherNames: ['MBA'], day: [12, 19],
      subjects: [{ name: '管理类综合能力', otherNames: ['管综'] }, '英语（二）'],
    },
    {
      id: 607, initial: 'F', code: 'fashuo', name: '法律硕士联考', shortName: '法硕', day: [12, 19],
      subjects: ['专业基础', '综合'],
    },
  ]),
  category(70, '公职法律', [
    {
      id: 701, initial: 'G', code: 'guokao', name: '国家公务员', shortName: '国考', otherNames: ['考公', '公考'], day: [11, 29],
      subjects: [{ name: '行政职业能力测验', otherNames: ['行测'] }, '申论'],
    },
    {
      id: 702, initial: 'S', code: 'shengkao', name: '省级公务员', shortName: '省考', otherNames: ['考公', '公考'], day: [3, 14], byRegion: true,
      subjects: [{ name: '行政职业能力测验', otherNames: ['行测'] }, '申论'],
    },
    {
      id: 703, initial: 'S', code: 'shiye', name: '事业单位招聘', shortName: '事业单位', day: [3, 28], byRegion: true,
      subjects: [{ name: '职业能力倾向测验', otherNames: ['职测'] }, '综合应用能力', '公共基础知识'],
    },
    {
      id: 704, initial: 'F', code: 'fakao', name: '法律职业资格', shortName: '法考', otherNames: ['司法', '律师'], day: [9, 12],
      subjects: ['客观题（卷一）', '客观题（卷二）', '主观题'],
    },
    {
      id: 705, initial: 'J', code: 'wenzhi', name: '军队文职', shortName: '军队文职', day: [12, 20],
      subjects: ['公共科目', '专业科目'],
    },
    {
      id: 706, initial: 'X', code: 'xuandiao', name: '选调生', shortName: '选调生', day: [12, 6], byRegion: true,
      subjects: [{ name: '行政职业能力测验', otherNames: ['行测'] }, '申论'],
    },
    {
      id: 707, initial: 'Z', code: 'zhuanli', name: '专利代理师', shortName: '专利代理', day: [7, 4],
      subjects: ['专利法律知识', '相关法律知识', '专利代理实务'],
    },
  ]),
  category(80, '经济管理', [
    {
      id: 801, initial: 'Z', code: 'jingjishi', name: '中级经济师', shortName: '中级经济师', otherNames: ['经济专业技术资格'], day: [11, 7],
      subjects: ['经济基础知识', '工商管理', '人力资源管理', '金融', '财政税收', '建筑与房地产经济'],
    },
    {
      id: 802, initial: 'C', code: 'jingjishi-chuji', name: '初级经济师', shortName: '初级经济师', otherNames: ['经济专业技术资格'], day: [11, 7],
      subjects: ['经济基础知识', '工商管理', '人力资源管理', '金融'],
    },
    {
      id: 803, initial: 'R', code: 'renli', name: '人力资源管理师（三级）', shortName: '人力三级', day: [5, 16],
      subjects: ['理论知识', '专业能力'],
    },
    {
      id: 804, initial: 'S', code: 'shegong', name: '社会工作者（初级）', shortName: '初级社工', day: [5, 23],
      subjects: ['社会工作综合能力', '社会工作实务'],
    },
    {
      id: 805, initial: 'D', code: 'daoyou', name: '导游资格', shortName: '导游', day: [11, 21], byRegion: true,
      subjects: ['政策与法律法规', '导游业务', '全国导游基础知识', '地方导游基础知识'],
    },
    {
      id: 806, initial: 'P', code: 'paimai', name: '拍卖师', shortName: '拍卖师', day: [7, 18],
      subjects: ['拍卖法律知识', '拍卖实务', '拍卖概论'],
    },
  ]),
  category(90, '计算机与外语', [
    {
      id: 901, initial: 'J', code: 'jisuanji-erji', name: '计算机等级考试（二级）', shortName: '计算机二级', day: [3, 28],
      subjects: ['公共基础知识', 'C语言程序设计', 'Python语言程序设计', 'Java语言程序设计'],
    },
    {
      id: 902, initial: 'R', code: 'ruanjian', name: '软件设计师', shortName: '软件设计师', otherNames: ['软考'], day: [5, 23],
      subjects: ['基础知识', '应用技术'],
    },
    {
      id: 903, initial: 'W', code: 'wangluo', name: '网络工程师', shortName: '网络工程师', otherNames: ['软考'], day: [5, 23],
      subjects: ['基础知识', '应用技术'],
    },
    {
      id: 904, initial: 'X', code: 'gaoxiang', name: '信息系统项目管理师', shortName: '高项', otherNames: ['软考'], day: [5, 23],
      subjects: ['综合知识', '案例分析', '论文'],
    },
    {
      id: 905, initial: 'D', code: 'siji', name: '大学英语四级', shortName: '英语四级', otherNames: ['CET4', '46级'], day: [6, 13],
      subjects: ['听力', '阅读', '写作与翻译'],
    },
    {
      id: 906, initial: 'D', code: 'liuji', name: '大学英语六级', shortName: '英语六级', otherNames: ['CET6', '46级'], day: [6, 13],
      subjects: ['听力', '阅读', '写作与翻译'],
    },
    {
      id: 907, initial: 'F', code: 'fanyi', name: '翻译专业资格（英语三级笔译）', shortName: '三级笔译', otherNames: ['CATTI'], day: [6, 27],
      subjects: ['笔译综合能力', '笔译实务'],
    },
  ]),
]

/**
 * Turns a written exam into a complete one. The parameter takes out `day` and `subjects`, which
 * need another form, so `exam` holds just the fields that are copied as they are. The category's
 * id is passed in because the written exam doesn't contain it.
 */
function readExam({ day: [month, day], subjects, ...exam }: WrittenExam, categoryId: number): Exam {
  // Made before the subjects are read, since `readSubject` extends it: "-10-101-" becomes
  // "-10-101-1011-" for the first subject.
  const classPath = `-${categoryId}-${exam.id}-`

  function readSubject(subject: WrittenSubject, index: number): Subject {
    // The position, counted from 1, is added to ten times the exam's id, which leaves room for
    // nine subjects before the sums reach the next ten. Exam 410 has twelve: its tenth gets 410 *
    // 10 + 9 + 1 = 4110, its last two 4111 and 4112. An exam with the id 411 would give its first
    // two subjects the same ids, so 411 has to stay unused.
    const id = exam.id * 10 + index + 1
    const names = typeof subject === 'string' ? { name: subject } : subject
    // The order matters. The defaults stand before `...names`, so that a written code or short
    // name replaces them. The second subject of exam 603, written with a name and `otherNames`,
    // gets the id 6032, the code `zikao-2` and its full name as the short name. A field written as
    // `undefined` would replace the default too, so leave it out instead.
    return { id, code: `${exam.code}-${index + 1}`, shortName: names.name, ...names, classPath: `${classPath}${id}-` }
  }

  // Here too the defaults come first: exam 101 keeps its `byRegion: true` and gets `isCollege:
  // false`, and exam 102 gets false for both. `otherNames` has no default and stays absent when
  // not written, so readers have to allow for that.
  return { byRegion: false, isCollege: false, ...exam, categoryId, classPath, examDay: { month, day }, subjects: subjects.map(readSubject) }
}

/**
 * Copies just the id and the name, so that the exams in their written form don't get out with the
 * categories. To find the exams of a category, compare `categoryId` in `exams`.
 */
export const categories: Category[] = written.map(({ id, name }) => ({ id, name }))

/**
 * One flat list, by category and then in the written order, so exams with questions lead within
 * their category and not in the list as a whole. The arrow function is needed: `map` would hand
 * `readExam` the position as its second argument, and exam 101 would land in category 0.
 */
export const exams: Exam[] = written.flatMap(({ id, exams }) => exams.map(exam => readExam(exam, id)))
