/** The kinds of lines in a document, and the patterns that find them. */

export type LineKind =
  | 'aside' // a page number, an advertisement or a remark, which is left out
  | 'notes' // the heading of a list of instructions
  | 'chapter' // the widest heading. A chapter contains sections, and a section contains cases
  | 'section'
  | 'case' // the heading of a text and the questions about it
  | 'title' // a heading only if the next line has a number
  | 'shared' // names the questions that share the text below it
  | 'questions' // a line between the text of a case and its questions
  | 'answers' // the heading of a list of answers
  | 'answer'
  | 'blank' // the answer to one of several blanks
  | 'explanation'
  | 'remark' // explains the answer above it. Without an answer, it belongs to the question

const NUMERAL = '(?:[一二三四五六七八九十]{1,3}|[Ⅰ-Ⅻ]|I{1,3}|I?[VX]|VI{1,3})'
const RANGE = '(\\d+)\\s?(?:[-~～—–－至、]|to|through)\\s?(\\d+)'
/** The questions that share a text: "3～5题", or all questions up to the next heading. */
const SHARING = `(?:第?\\s?${RANGE}\\s?小?题|(?:下列|下面|以下|后面|文后|各)?(?:的?各?小题|的?问题|各题))`
/** The types of questions, as they are written in headings. */
const TYPE = '(?:(?:单项?选|多项?选|不定项|选择|判断|是非|填空|[简问解]答|简述|论述|辨析|名词|计算|应用|综合|分析|案例|病例|材料|实务|实操|操作|证明|阅读|完[形型]|翻译|写作|听力|口算|改错|附加|配伍|匹配|[主客]观|(?:[A-Z]\\d\\/)?[A-Z]\\d?型)[^，。：？\\s(（）)]{0,5}?题'
  + '|单项?选择?|多项?选择?|选择|案例分析|论述|简述|改错|判断|(?:语法|选词|短文)?填空|[简问]答|计算|口算|名词解释|解释下列名词|阅读理解|完[形型]填空|翻译|作文|写作|Reading Comprehension|Cloze)'
/** The remark after a heading, such as "（每题2分，共10分）：". */
const REMARK = '\\s?(?:[(（][^()（）]*[)）])?[:：]?'
/** Short answers, such as "1.A" and "ABBA". */
const SHORT_ANSWERS = '[(（第【[]?\\d+\\s?[-~～—.．、:：)）】\\]题【A-I√✓✔×✗✘TFVXYN对错正]|(?:[A-I√✓✔×✗✘对错\\s]|正确|错误)+$'

/** The end of the line, or of the name in front of answers: "第一单元：1.B 2.A". */
const HEADING_END = '(?:$|[:：\\s]\\s*(?=\\d+\\s?[-~～—.．、:：]\\s?(?:\\d+\\s?)?[A-I√×]))'

/** The types of questions, as practice sites write them next to a question. */
export const LABEL_TYPE = '(?:[单多]项?选择?|不定项(?:选择)?|选择|判断|填空|简答|问答|论述|辨析|案例(?:分析)?|名词解释|计算(?:分析)?|主观|英译汉|汉译英)'
/** A remark of a practice site: "(单选题, 10分)", "【2021年真题】", "单选(2分)", "单选题：" or "题目：". */
export const LABEL = `(?:[[【(（]\\s?${LABEL_TYPE}题?(?:[,，、\\s][^\\])】）\\n]{0,12})?\\s?[\\])】）]|[[【](?:19|20)\\d\\d[^\\]】\\n]{0,12}[\\]】]|${LABEL_TYPE}题?(?=\\s?[(（][\\d.]+分[)）])|${LABEL_TYPE}题(?:[:：]|(?=\\n))|(?:[单多]选|判断)[:：]|(?:题目|题干|问题?)[:：]|【题[干目]】)(?:\\s?[(（][\\d.]+分[)）])?`

/** The beginnings of questions without a question mark: "简述要约。" */
export const ASKING = '(?:简述|试述|论述|简要|说明|列举|谈谈|什么|为什么|如何|怎样)'

/** For another word, add it here: all patterns use this one. */
const ANSWER_WORD = '(?:(?:正确的?|参考|标准)?(?:答\\s{0,4}案|标答|正解)|正确选项|答题要点|范文|参考(?:译文|要点|范文|话术|做法))'
export const ANSWER = `(?:本题|试题|习题)?${ANSWER_WORD}(?:要点|[及与和、]解析)?`
export const EXPLANATION = '(?:本题|试题|答案|参考|名师|网校)?(?:解\\s?析|[详讲]解)'

/** The pattern of a word with its colon or brackets, such as "答案：" and "【答案】". */
export const marked = (word: string) => `(?:[【[『〖]${word}[】\\]』〗]\\s?[:：]?|${word}\\s?[为是选]?\\s?(?:[:：=→]|——))`

/**
 * A line has the kind of the first row whose marker fits the beginning of the line.
 * In the marker of a heading, the first group is the numeral or name by which the list of answers finds the section.
 */
export const KINDS: { kind: LineKind, example: string, marker: RegExp }[] = [
  { kind: 'aside', example: '第 1 页 共 9 页', marker: /^[-—–\s]*第\s?\d+\s?页[-—–\s]*(?:[(（/]?\s?共.{0,9})?$/ },
  { kind: 'aside', example: '数学试卷 第1页（共4页）', marker: /^.{0,80}第\s?\d+\s?页\s{0,3}[(（/]?\s?共\s?\d+\s?页[)）]?$/ },
  { kind: 'aside', example: '- 1 -', marker: /^(?:[-—–·]\s?\d+\s?[-—–·]|\d+ \/ \d+|Page \d+.{0,9})$/ },
  { kind: 'aside', example: '更多资料请关注公众号：甲', marker: /^(?:更多.{0,9}关注|关注.{0,9}公众号|(?:微信)?公众号[:：]|QQ群).{0,40}$/ },
  { kind: 'aside', example: '（每小题2分，共10分）', marker: /^[(（]?(?:(?:本大题|本部分|每小?题)[^。]{0,20}|共|满分)\d+分(?!钟)[^？?]{0,40}$/ },
  { kind: 'aside', example: '得分\t评卷人', marker: /^(?:(?:得\s?分|[评阅]\s?卷\s?人|复核人?|核分人)[:：]?[\s_]*){2,}$/ },
  { kind: 'aside', example: '2023-09-01 19:03 张老师', marker: /^\d{4}-\d\d-\d\d \d{1,2}:\d\d\s?.{0,4}$/ },
  { kind: 'aside', example: '收到[OK]', marker: /^(?:收到(?:[^\u4E00-\u9FFF\w(（].{0,20})?|(?:\[图片|.{0,9}\[(?:表情|鼓掌|玫瑰))\])$/ },
  { kind: 'aside', example: '10月10日 星期二', marker: /^(?:\d{4}年)?\d{1,2}月\d{1,2}日\s*[(（]?(?:星期|周).[)）]?$/ },
  { kind: 'aside', example: '选择一项：', marker: /^(?:【?选项】?|选择一项(?:或多项)?)[:：]?$/ },
  { kind: 'aside', example: '查看答案 收藏', marker: /^(?:查看(?:答案)?(?:解析)?|收[藏起]|展开(?:全文)?|[上下]一题|纠错|得分\/总分|(?:答对|(?:总|全站)?正确)率[:：]?\s?[\d.]+%)(?:\s.{0,20})?$/ },
  { kind: 'aside', example: '试题正文', marker: /^(?:[未已]标记|标记(?:试题|题目)|试题正文|题干|[序编题]号[:：]\s?\d+|Section: .{0,20}|反馈|(?:部分|不)正确|未回答|满分[\d.]+|本次得分.{0,99}|获得[\d.]+分.{0,20}|[你您]的回答(?:不?正确|错误))。?$/ },
  { kind: 'aside', example: '如果需要更多题目，可以告诉我！', marker: /^(?=.*(?:(?<!问)题|练习))(?:希望这.{0,40}帮助|如果.{0,40}告诉我|需要我.{0,40}吗？|(?:好的|当然(?:可以)?|没问题)[，！](?:下面|以下)是).{0,40}$/ },
  { kind: 'aside', example: '祝大家考试顺利！', marker: /^(?:祝(?:大家|各位|同学|考).{0,20}(?:顺利|成功|通过|加油|好成绩)|[-—–(（\s]*(?:全[文卷])?完[)）\s]?[-—–]*)[！!~～。]*$/ },
  { kind: 'notes', example: '注意事项：', marker: /^(?:(?:考[生场试]|[答做]题)?(?:注\s?意\s?事\s?项|须知)|(?:考试|答题)(?:说明|要求))[:：]?$/ },

  { kind: 'answers', example: '期末试卷参考答案及解析', marker: new RegExp(`^(?![(（]?(?:[A-Z]|\\d{1,3})[)）.．、:：])([^，。；？?含选写填出的]{0,30}?)[【[(（]?(?<!备选)${ANSWER_WORD}(?:要点|[及与和、][^，。；？]{1,8}|(?:试题|详细)?(?:解析|详解|解答|评分标准)|(?:速查|揭晓|汇总)?表?|在(?:最后|后面|下面)(?:，.{1,9})?|来?啦(?:👇)?)?[】\\])）]?(?:[(（](?!\\d+[)）])[^()（）]{1,40}[)）])?[:：！]?$`) },
  { kind: 'answers', example: 'Answer Key', marker: /^(?:answers|solutions|(?:answer )?keys?|解答|corrigé|答え|정답)\s?[:：]?$/i },

  { kind: 'section', example: '二、判断题（每题2分）', marker: new RegExp(`^[【[]?(?:第?(${NUMERAL})(?:大题)?[、，.．:：\\s]|[(（](${NUMERAL})[)）])\\s?[^？?。，]{0,8}?${TYPE}[】\\]]?(?=$|[\\s(（:：。，,.])${REMARK}`) },
  { kind: 'section', example: '一、1.A 2.B', marker: new RegExp(`^[(（]?(${NUMERAL})[)）、，.．:：]\\s?(?=${SHORT_ANSWERS})`) },
  { kind: 'section', example: '【判断题】', marker: new RegExp(`^[【[]?${TYPE}[】\\]]?${REMARK}(?=$|\\s*(?:${SHORT_ANSWERS}))`) },
  { kind: 'section', example: 'Part II Reading', marker: /^(?:Part|Section) ([IVX]+|[A-H]|\d)\b.{0,60}$/i },
  { kind: 'section', example: '第二部分 回答问题', marker: new RegExp(`^第(${NUMERAL})部分[^。，？(（]{0,40}?(?:[(（][^()（）]*[)）])?${HEADING_END}`) },
  { kind: 'chapter', example: '第二章 总则', marker: new RegExp(`^[【[]?(第(?:${NUMERAL}|\\d+)(?:章|节|单元|套|篇|讲|课|卷)|(?:模块|项目|专题|任务|单元)(?:${NUMERAL}|\\d+)(?=$|[\\s:：]))[^。，？(（]{0,40}?(?:[(（][^()（）]*[)）])?${HEADING_END}`) },
  { kind: 'chapter', example: '笔试部分（60分）', marker: /^([^，。？\d]{2,5}部分)(?:[(（][^()（）]*[)）])?$/ },
  { kind: 'chapter', example: '模拟试卷（二）', marker: /^.{0,20}?((?:试卷|模拟试?[卷题])[(（]?[一二三四五六七八九十\d]{1,3}[)）]?)$/ },
  { kind: 'case', example: '案例一：某桥', marker: new RegExp(`^[【[(（]?(?:案例|病例|材料|资料|短文|试题)(?:分析)?题?\\s?[(（]?(${NUMERAL}|\\d{1,3})(?:[)）】\\]]+|(?=[:：.、\\s(（]|$))[:：.、]?`) },
  { kind: 'case', example: '（一）', marker: new RegExp(`^[(（](?![VX][)）])(${NUMERAL})[)）]$`) }, // "（X）" is a verdict
  { kind: 'case', example: 'Passage Two', marker: /^[【[]?(?:Passage|Text) (\w{1,5})[】\]]?$/i },
  { kind: 'case', example: 'A篇：', marker: /^([A-H])篇[:：]?/ },
  { kind: 'case', example: '【背景资料】', marker: /^(?:【(?:背景|案情|案例)?(?:资料|材料)?】|(?:案例)?(?:背景|案情)(?:资料|材料)?(?:[:：]|$))[:：]?/ },

  { kind: 'questions', example: '【问题】', marker: /^【?问题】?[:：]?$/ },
  { kind: 'questions', example: '要求：根据上述资料，回答下列小题。', marker: /^(?!.{0,9}阅读|.*(?:下列|以下|下面)的?(?:材料|资料|短文|案例))(?=.{0,40}回答(?:下列|以下|下面)(?:问题|各?小?题)[:：。]?$)/ },
  { kind: 'shared', example: '（1～2题共用题干）', marker: new RegExp(`^[(（【[]第?${RANGE}\\s?(?:题[^)）】\\]]{0,14})?[)）】\\]](?:阅读.{0,9}$)?`) },
  { kind: 'shared', example: '第1-3题共用备选答案：', marker: new RegExp(`^第?${RANGE}\\s?题(?:共用|基于)[^:：]{0,14}(?:[:：]|$)`) },
  { kind: 'shared', example: '根据下列材料，回答3～5题。', marker: new RegExp(`^(?!.{0,40}(?:以上|上述)).{0,9}(?:根据|阅读|结合).{0,40}(?:回答|完成)${SHARING}.{0,9}$`) },
  { kind: 'shared', example: '某地多雨，据此完成1～2题。', marker: new RegExp(`^(?!.{0,40}(?:以上|上述))(?=.*(?:回答|完成)${SHARING}[。.:：]?$)`) },
  { kind: 'shared', example: 'Questions 1-2 are based on the following passage.', marker: new RegExp(`^(?:The following .{1,40})?Questions ${RANGE}.{0,60}$`, 'i') },

  { kind: 'explanation', example: '【答案解析】因为', marker: new RegExp(`^${marked(EXPLANATION)}`) },
  { kind: 'explanation', example: '解析 因为', marker: /^(?:解析|详解)\s+(?=\S)/ },
  { kind: 'explanation', example: '错因分析：因为', marker: /^(?:错因|错误|原因)?分析[:：]/ },
  { kind: 'explanation', example: 'Explanation: because', marker: /^explanation(?:\/reference)?(?:\s?:|$)/i },
  { kind: 'explanation', example: '试题解析', marker: new RegExp(`^${EXPLANATION}$`) },
  { kind: 'remark', example: '注：因为', marker: /^(?:错因|理由|注意?|备注|解释|说明|提示|点拨|点评|考[察查]?点|知识点|出处|依据|拓展|口诀|易错点)[:：]/ },
  { kind: 'remark', example: '（一定要答对！）', marker: /^(?=(?:[(（][^。]{0,60}[！!][^。]{0,60}[)）]|[★☆].{0,60}[！!]|.{0,9}扫.{0,4}码.{0,20})$)/ },
  { kind: 'remark', example: '（以下为问答题）', marker: /^(?=[(（](?:以下|下面|以上).{0,40}[)）]$)/ },
  { kind: 'explanation', example: '【难度】易', marker: /^(?=【(?:知识点|考点|难度|点评|分析|依据)】)/ },

  { kind: 'blank', example: '答案1：松', marker: /^(?=答案\d+[:：])/ },
  { kind: 'answer', example: '本题正确答案为：B', marker: new RegExp(`^${marked(ANSWER)}`) },
  { kind: 'answer', example: '答案 B', marker: new RegExp(`^${ANSWER}(?:[为是选]\\s*|\\s*(?=[(（]?(?:${SHORT_ANSWERS}))|\\s+)`) },
  { kind: 'answer', example: '答：安全第一', marker: /^(?:(?:参考)?(?:解答|回答|[答解判])[:：]|【(?:解答|[答解])】|答\s+(?![题案答\s]))/ },
  { kind: 'answer', example: 'Correct answer: B', marker: /^(?:(?:correct|right) )?(?:ans(?:wers?)?|keys?)\s?[:：]/i },
  { kind: 'answer', example: '故选B。', marker: /^(?:故|因此|所以)?(?:本题)?应?选[:：]?\s?(?=[A-I](?:[、,，]?[A-I]){0,8}(?:[。.]?$|[\s，,]))/ },

  { kind: 'title', example: '三、火眼金睛', marker: new RegExp(`^(${NUMERAL})[、.．].{0,200}$`) },
  { kind: 'title', example: '【基础练习】', marker: /^(?!【?问题)(?:【.{1,20}】(?:.{0,20}\d分(?!钟).{0,40})?|[(（].{1,9}题[)）]|.{1,20}(?:题|名词解释)(?:[(（][^()（）]*(?:分|版|答案)[)）])?[:：]?)$/ },
]
