/** The headings of a document, and of its lists of answers. */

const KIND = '(?:单项?选择?|多项?选择?|不定项(?:选择)?|选择|判断|是非|填空|[简问解]答|论述|计算|综合|案例分析)'
/** Such as "二、多项选择题（每题2分）" and, alone on a line, "判断题：" or "【判断题】". */
export const SECTION_HEADING = new RegExp(`^[^\\S\\n]*[【[]?([一二三四五六七八九十]+、(?=.{0,4}(?:选择|[单多]选|不定项|判断|是非|填空|[简问解]答|论述|分析|案例|计算|综合|[主客]观)题)|(?=${KIND}题[】\\]]?(?:[(（].*[)）])?[:：]?[^\\S\\n]*$).).*$`, 'gm')
/** Such as "第二章 总则", "模拟试卷（二）" and "试卷二答案". */
export const CHAPTER = /^[^\S\n]*(第[一二三四五六七八九十\d]+(?:章|节|单元|部分|套)(?=[^。，：？\n]{0,40}$)|.{0,20}(?:试卷|模拟试?[卷题])[(（]?[一二三四五六七八九十\d]{1,3}[)）]?(?=[^\S\n]*(?:(?:参考)?答案.{0,6})?$)).*$/gm
/** Such as "【单选】" before a number. */
export const KIND_BEFORE_NUMBER = new RegExp(`^[^\\S\\n]*[【[(（]${KIND}题?[】\\])）][^\\S\\n]*(?=[1-9]\\d*[.．、])`, 'gm')

/** Such as "案例一", "【案例2】某公司" and, alone on a line, "（一）". */
export const CASE_HEADING = /^[^\S\n]*((?:[【[(（]?(?:案例|病例)(?:分析)?题?[^\S\n]?[(（]?[一二三四五六七八九十\d]{1,3}|[(（][一二三四五六七八九十]{1,3}(?=[)）][^\S\n]*$))[)）]?(?:[】\]]|(?=[:：.、\s]|$)))[:：.、]?/gm

/** Such as "二、", "判", "第二章" and "案例二". */
export const headingOf = (line = '') => [SECTION_HEADING, CHAPTER, CASE_HEADING].map(kind => [...line.matchAll(kind)][0]?.[1]).find(Boolean)
export const kindOf = (heading: string) => heading.replace(/[一二三四五六七八九十\d]+|^.$/, '')

/** Such as "参考答案及解析：", alone on a line; no option such as "D.没有正确答案". */
export const LIST_HEADING = /^(?![(（]?(?:[A-Z]|\d{1,3})[)）.．、:：]).{0,30}(?<!备选)答\s?案(?:[及与和、]?(?:试题|详细)?(?:解析|详解|解答|评分标准))?[】\])）]?[:：]?$/

/** How a list names a section before its answers, such as "二、", "判断题（每题1分）：" and "单选：". */
export const LABEL = new RegExp(`^[^\\S\\n]?(?:[一二三四五六七八九十]+、[^\\S\\n]?(?:${KIND}题?)?|${KIND}(?:题|(?=[:：\\s(（])))(?:[(（][^()（）\\n]{0,30}[)）])?[:：]?[^\\S\\n]?(?=$|[\\d(（]|[A-ITVX√✓✔×✗✘对错]|正确|错误)`, 'gm')
export const isLabel = (line: string) => [SECTION_HEADING, CASE_HEADING, LABEL].some(heading => line.search(heading) === 0)
