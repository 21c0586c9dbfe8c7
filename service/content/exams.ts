/** The catalogue: categories, their exams and subjects, and the regions that some exams ask for. */

export interface Category {
  id: number
  name: string
}

export interface Subject {
  id: number
  code: string
  name: string
  shortName: string
  /** The ids from the category down. */
  classPath: string
}

export interface Exam {
  id: number
  categoryId: number
  code: string
  name: string
  shortName: string
  /** Where lists by letter put the exam. */
  initial: string
  classPath: string
  /** Held every year about this day. */
  examDay: { month: number, day: number }
  /** Each province holds the exam for itself, so the app asks for the region. */
  byRegion: boolean
  subjects: Subject[]
}

export interface Region {
  id: number
  areaCode: string
  shortName: string
  name: string
}

export const categories: Category[] = [
  { id: 10, name: '建筑工程' },
  { id: 20, name: '财会金融' },
  { id: 30, name: '医药卫生' },
  { id: 40, name: '教师教育' },
]

export const exams: Exam[] = [
  {
    id: 101,
    categoryId: 10,
    code: 'erjian',
    name: '二级建造师',
    shortName: '二建',
    initial: 'E',
    classPath: '-10-101-',
    examDay: { month: 6, day: 1 },
    byRegion: true,
    subjects: [
      { id: 1011, code: 'erjian-guanli', name: '建设工程施工管理', shortName: '施工管理', classPath: '-10-101-1011-' },
      { id: 1012, code: 'erjian-fagui', name: '建设工程法规及相关知识', shortName: '工程法规', classPath: '-10-101-1012-' },
      { id: 1013, code: 'erjian-jianzhu', name: '建筑工程管理与实务', shortName: '建筑实务', classPath: '-10-101-1013-' },
    ],
  },
  {
    id: 201,
    categoryId: 20,
    code: 'chukuai',
    name: '初级会计专业技术资格',
    shortName: '初级会计',
    initial: 'C',
    classPath: '-20-201-',
    examDay: { month: 5, day: 17 },
    byRegion: false,
    subjects: [
      { id: 2011, code: 'chukuai-shiwu', name: '初级会计实务', shortName: '会计实务', classPath: '-20-201-2011-' },
      { id: 2012, code: 'chukuai-jingjifa', name: '经济法基础', shortName: '经济法', classPath: '-20-201-2012-' },
    ],
  },
  {
    id: 301,
    categoryId: 30,
    code: 'hushi',
    name: '护士执业资格',
    shortName: '护士资格',
    initial: 'H',
    classPath: '-30-301-',
    examDay: { month: 4, day: 13 },
    byRegion: false,
    subjects: [
      { id: 3011, code: 'hushi-shiwu', name: '专业实务', shortName: '专业实务', classPath: '-30-301-3011-' },
      { id: 3012, code: 'hushi-shijian', name: '实践能力', shortName: '实践能力', classPath: '-30-301-3012-' },
    ],
  },
  {
    id: 401,
    categoryId: 40,
    code: 'jiaozi-zhongxue',
    name: '教师资格（中学）',
    shortName: '中学教资',
    initial: 'J',
    classPath: '-40-401-',
    examDay: { month: 3, day: 9 },
    byRegion: false,
    subjects: [
      { id: 4011, code: 'jiaozi-suzhi', name: '综合素质', shortName: '综合素质', classPath: '-40-401-4011-' },
      { id: 4012, code: 'jiaozi-zhishi', name: '教育知识与能力', shortName: '教育知识', classPath: '-40-401-4012-' },
    ],
  },
]

export const wholeCountry: Region = { id: 0, areaCode: 'quanguo2', shortName: '全国', name: '全国' }

export const districts: { areaName: string, provinces: Region[] }[] = [
  {
    areaName: '华北',
    provinces: [
      { id: 110000, areaCode: 'beijing', shortName: '北京', name: '北京市' },
      { id: 120000, areaCode: 'tianjin', shortName: '天津', name: '天津市' },
      { id: 130000, areaCode: 'hebei', shortName: '河北', name: '河北省' },
      { id: 140000, areaCode: 'shanxi', shortName: '山西', name: '山西省' },
      { id: 150000, areaCode: 'neimenggu', shortName: '内蒙古', name: '内蒙古自治区' },
    ],
  },
  {
    areaName: '东北',
    provinces: [
      { id: 210000, areaCode: 'liaoning', shortName: '辽宁', name: '辽宁省' },
      { id: 220000, areaCode: 'jilin', shortName: '吉林', name: '吉林省' },
      { id: 230000, areaCode: 'heilongjiang', shortName: '黑龙江', name: '黑龙江省' },
    ],
  },
  {
    areaName: '华东',
    provinces: [
      { id: 310000, areaCode: 'shanghai', shortName: '上海', name: '上海市' },
      { id: 320000, areaCode: 'jiangsu', shortName: '江苏', name: '江苏省' },
      { id: 330000, areaCode: 'zhejiang', shortName: '浙江', name: '浙江省' },
      { id: 340000, areaCode: 'anhui', shortName: '安徽', name: '安徽省' },
      { id: 350000, areaCode: 'fujian', shortName: '福建', name: '福建省' },
      { id: 360000, areaCode: 'jiangxi', shortName: '江西', name: '江西省' },
      { id: 370000, areaCode: 'shandong', shortName: '山东', name: '山东省' },
    ],
  },
  {
    areaName: '华中',
    provinces: [
      { id: 410000, areaCode: 'henan', shortName: '河南', name: '河南省' },
      { id: 420000, areaCode: 'hubei', shortName: '湖北', name: '湖北省' },
      { id: 430000, areaCode: 'hunan', shortName: '湖南', name: '湖南省' },
    ],
  },
  {
    areaName: '华南',
    provinces: [
      { id: 440000, areaCode: 'guangdong', shortName: '广东', name: '广东省' },
      { id: 450000, areaCode: 'guangxi', shortName: '广西', name: '广西壮族自治区' },
      { id: 460000, areaCode: 'hainan', shortName: '海南', name: '海南省' },
    ],
  },
  {
    areaName: '西南',
    provinces: [
      { id: 500000, areaCode: 'chongqing', shortName: '重庆', name: '重庆市' },
      { id: 510000, areaCode: 'sichuan', shortName: '四川', name: '四川省' },
      { id: 520000, areaCode: 'guizhou', shortName: '贵州', name: '贵州省' },
      { id: 530000, areaCode: 'yunnan', shortName: '云南', name: '云南省' },
      { id: 540000, areaCode: 'xizang', shortName: '西藏', name: '西藏自治区' },
    ],
  },
  {
    areaName: '西北',
    provinces: [
      { id: 610000, areaCode: 'shaanxi', shortName: '陕西', name: '陕西省' },
      { id: 620000, areaCode: 'gansu', shortName: '甘肃', name: '甘肃省' },
      { id: 630000, areaCode: 'qinghai', shortName: '青海', name: '青海省' },
      { id: 640000, areaCode: 'ningxia', shortName: '宁夏', name: '宁夏回族自治区' },
      { id: 650000, areaCode: 'xinjiang', shortName: '新疆', name: '新疆维吾尔自治区' },
    ],
  },
]
