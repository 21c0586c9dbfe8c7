/** Finds a place for the texts outside of the questions. */
import { isMaterial, sharedWords } from './instructions'
import { FIELDS } from './answerSheets'
import type { Outline } from './outline'
import { pattern } from './pattern'
import type { Item, SharedText } from './sections'
import { isBelow } from './sections'
import { PAPER } from './words'

/** A shorter text above the first question is only an introduction. */
const SHORTEST_PASSAGE = 100
/** A text above more questions is only an introduction too. */
const MOST_SHARING = 20

/** Words to the people who take a test: "请大家独立完成，80分及格。" They can also stand in a story or a letter. */
const NOTICE = /满分|及格|每题.{0,9}分|答题|作答|[交问答闭开]卷|题目|题库|考[生场]|[望祝谢]大家|(?:^|[，。；！])请(?!.{0,3}[你您他她我])/

/** "概括文章的主要内容。" */
const ASKS_ABOUT_TEXT = /[全本课短]文|文[中章]|作者|材料|这[篇段封]/

/** Whether at least half of the questions are about the text: they mention it, or they or their answers repeat three of its characters. */
function isAskedAbout(text: string, questions: Item[]): boolean {
  const isAbout = ({ stem, answer }: Item) => ASKS_ABOUT_TEXT.test(stem[0])
    || Array.from([...stem, ...answer].join('\n').slice(0, 500).matchAll(/(?=([\p{L}\p{N}]{3}))/gu)).some(([, words]) => text.includes(words))
  return 2 * questions.filter(isAbout).length >= questions.length
}

/** A line that only tells the time, the points and the parts of a test: "（考试时间：120分钟 满分：100分）". */
const TIME_AND_POINTS = pattern`
  ^(?=.*(时[间限长]|用时|[满总共]分|及格分|[闭开]卷))
  (考试|答题|参考|时[间限长]|用时|[满总]分|及格|[闭开]卷|共|\d|分钟?|小时|[页大小]|题|[本全试]|卷|[ⅠⅡ第和]|非?选择|[两三]部|[\s：，、；～。（）])+$`
/** A line above the first question that tells who made the paper, where it was published, or how to write on it. A request stays. */
const ABOUT_PAPER = pattern`
  ^(?!.*请)(命题([人教学单].{0,3}：|：.*审)|课程(名称?|代码|编?号) ：|(考试|考查)(范围|日期|时间) ：|(考试)?科目：\D{1,20}$|(?=.*(19|20)\d\d)(.{0,40}[^一-龥])?(来源|阅读)：
  |.*(考试[形方]式：|本试卷|卡面清洁|(务必|必须|严禁).*答题卡|(所有|一律|[均都]).{0,9}(答题[卡纸]|[试答]卷)上))`
/** The subject of an exam, below a title such as "2024年期末考试": "语  文". */
const SUBJECT = /^[\u4E00-\u9FFF\s]{1,6}$/
const EXAM_TITLE = /\d{4}|考试|试[卷题]/

/** A title or an empty field above the first question: "期末试卷", "姓名：____". */
const isTitle = (line: string, isFirst: boolean) => FIELDS.test(line)
  || (!/[，。；？！]|[a-z][.,?!]|[:：]\s?[^\s_]/.test(line) && (isFirst || /[:：]|\d[年月]|学[年期]/.test(line) || PAPER.test(line)))

/** Whether the line names the columns of a table with data, such as "学号  姓名", but not the parts of a paper. */
const isAboveData = (line: string, below = '') => line.includes('\t') && below.includes('\t') && !/^题/.test(line) && !FIELDS.test(below)

/** The lines that tell more than the title of the paper and the way to write on it. */
const factsIn = ({ lines, above }: SharedText, isFirst: boolean) => lines.filter((line, at) => !TIME_AND_POINTS.test(line)
  && (above || isAboveData(line, lines[at + 1]) || !(isTitle(line, isFirst && at === 0) || ABOUT_PAPER.test(line))))

/** Whether a text above the first question is a passage for the questions, not a notice or an introduction. */
function isPassage(text: SharedText, questions: Item[]): boolean {
  const { lines } = text
  const isLong = lines.join().length > SHORTEST_PASSAGE && isMaterial(lines.join(' ')) && !!sharedWords(text)
  return isLong && questions.length <= MOST_SHARING && (!lines.some(line => NOTICE.test(line)) || isAskedAbout(lines.join('\n'), questions))
}

/**
 * A longer text above the first question belongs to all questions that share no other text, unless it has a chapter of its own.
 * Other texts go to the explanation of the question above them, or of the first question.
 */
export function keepTexts({ parts, texts, instructions }: Outline, questions: Item[]) {
  const sections = parts.flatMap(({ asked }) => asked)
  const first = sections.find(({ items }) => items.length)
  const headings = new Map(sections.map(section => [section.text, section.headings]))
  const isUsed = ({ shared, type }: Item) => !!shared && !!sharedWords(shared, type)
  const used = new Set(questions.filter(isUsed).map(({ shared }) => shared))
  const shownLines = new Set([...used].flatMap(text => text!.lines)) // a list of answers can repeat the texts of the questions
  for (const text of texts.filter(text => !used.has(text))) {
    const isFirst = text === texts[0]
    const facts = factsIn(text, isFirst)
    const passage = { ...text, lines: facts, isSure: true }
    const isAboveFirst = !text.above && !!first && isBelow(first, headings.get(text) ?? [])
    const sharing = isAboveFirst && isPassage(passage, questions) ? questions.filter(({ shared }) => !used.has(shared)) : []
    for (const question of sharing) question.shared = passage
    if (sharing.length) continue

    const others = facts.filter(line => !instructions.has(line) && !shownLines.has(line))
    const isSubject = isFirst && others.length === 1 && SUBJECT.test(others[0]) && EXAM_TITLE.test(text.lines[0])
    for (const line of isSubject ? [] : others) (text.above ?? questions[0])?.explanation.push(line) // `push(...others)` fails with 120,000 lines
  }
}
