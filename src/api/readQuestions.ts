/** How a text becomes questions: the same on the paste page and for an uploaded document. */
import type { DraftQuestion } from './question'
import { QuestionType } from './question'

export const OPTION_LETTERS = 'ABCDEFGHI'

/** One question of each type, as it has to be written. */
export const FORMAT_EXAMPLE = `1.驾驶机动车在高速公路上行驶，最高车速不得超过每小时多少公里？
A、90
B、100
C、110
D、120
答案:D
解析:高速公路的最高车速不得超过每小时120公里。(若无解析本行可不填)
2.下列城市中，属于我国直辖市的有哪些？
A、北京
B、上海
C、天津
D、重庆
答案:ABCD
3.黄河是我国最长的河流。
正确
错误
答案:错误
4.“岁寒三友”指的是()、()、()。
答案1：松
答案2：竹
答案3：梅
解析：三者都能经冬不凋或耐寒开放。（若无解析本行可不填）
5.安全生产工作的方针是什么？
答案：安全第一、预防为主、综合治理。
解析：见《中华人民共和国安全生产法》第三条。`

const NUMBER = /(?<!\d|\d\.)([1-9]\d*)[.、|]/g
/** The "A、" of "DNA、RNA" is none. */
const FIRST_OPTION = /(?<![A-Z])A[.、|]/
const FIRST_OPTION_LINE = /^[^\S\n]*A[.、|]/m
const OPTION = /(?<![A-Z])[B-H][.、|]/
/** Neither "方案：" nor "请回答：" is one. */
const ANSWER = /(?:正确|参考)?答案\d*[:：|]+|(?<![问回作解应])答[:：|]+/
const FIRST_BLANK = /^答案1[:：|]/
const BLANK = /答案\d+[:：|]/
const ANALYSIS = /(?:答案)?解析[:：|]/

const JUDGEMENTS = [{ Y: '正确', N: '错误' }, { Y: '对', N: '错' }]

const joined = (lines: string) => lines.replace(/[\r\n]/g, '').trim()

/** What stands before the first marker, and all from it on. */
function cutBefore(text: string, marker: RegExp): [string, string] {
  const at = text.search(marker)
  return at < 0 ? [text, ''] : [text.slice(0, at), text.slice(at)]
}

/**
 * A number that begins a line begins a question; if it could be a decimal ("37.5度"), it must be the next in order.
 * Inside a line only the next in order does, unless it is a decimal or a line begins with it too.
 */
function cutAtNumbers(text: string): string[] {
  const numbers = [...text.matchAll(NUMBER)].map(({ 0: marker, 1: digits, index }) => ({
    index,
    end: index + marker.length,
    value: Number(digits),
    beginsLine: /(^|\n)\s*$/.test(text.slice(Math.max(0, index - 40), index)),
    isDecimal: /\d/.test(text.charAt(index + marker.length)),
  }))
  const onLines = new Set(numbers.filter(({ beginsLine }) => beginsLine).map(({ value }) => value))

  const pieces: string[] = []
  let last = { end: 0, value: 0 }
  for (const number of numbers) {
    const { index, value, beginsLine, isDecimal } = number
    const isNext = value === last.value + 1
    if (beginsLine ? isDecimal && !isNext && index > 0 : isDecimal || !isNext || onLines.has(value)) continue

    pieces.push(text.slice(last.end, index))
    last = number
  }
  return [...pieces, text.slice(last.end)].filter(piece => piece.trim())
}

/** Letters follow the places, not what is written; an empty place leaves its letter out. */
function optionsOf(texts: string[]) {
  const entries = [...OPTION_LETTERS].map((letter, at) => [letter, joined(texts[at] ?? '')]).filter(([, text]) => text)
  return entries.length ? Object.fromEntries(entries) as Record<string, string> : undefined
}

/** The answer says of which type a question is. */
function answered(question: DraftQuestion, marked: string): DraftQuestion {
  const { title, option } = question
  const text = joined(marked.replace(ANSWER, ''))
  if (!text) return question

  const judgement = JUDGEMENTS.find(({ Y, N }) => text === Y || text === N)
  if (judgement) {
    return {
      title: title.replace(new RegExp(`${judgement.Y}\\s*${judgement.N}$`), '').trim(),
      questionType: QuestionType.judgement,
      option: judgement,
      strAnswerList: [text === judgement.Y ? 'Y' : 'N'],
    }
  }
  if (FIRST_BLANK.test(marked)) {
    return { title, questionType: QuestionType.fillIn, strAnswerList: marked.split(BLANK).map(joined).filter(Boolean) }
  }
  if (!option) return { title, questionType: QuestionType.shortAnswer, strAnswerList: [text] }

  const written = text.normalize('NFKC').toUpperCase().match(/^[A-I\s,、;(]*/)![0]
  const letters = Object.keys(option).filter(letter => written.includes(letter))
  if (letters.length === 0) return { ...question, jiexiText: text } // it names no option, but is not lost
  return { ...question, questionType: letters.length > 1 ? QuestionType.multiple : QuestionType.single, strAnswerList: letters }
}

/** The parts of a question as they were written. The answer begins with its marker, such as "答案：" or "答案1：". */
export interface QuestionParts {
  title: string
  options: string[]
  answer: string
  analysis: string
}

/** Without an answer it is a single choice. */
export function questionFrom({ title, options, answer, analysis }: QuestionParts): DraftQuestion {
  const question = answered({ title: joined(title), questionType: QuestionType.single, option: optionsOf(options) }, answer)
  return { ...question, jiexiText: [question.jiexiText, joined(analysis)].filter(Boolean).join(' ') || undefined }
}

function partsOf(piece: string): QuestionParts {
  const [head, rest] = cutBefore(piece, ANSWER)
  const [answer, analysis] = cutBefore(rest, ANALYSIS)
  const [title, choices] = cutBefore(head, FIRST_OPTION_LINE.test(head) ? FIRST_OPTION_LINE : FIRST_OPTION)
  return { title, options: choices.split(FIRST_OPTION)[1]?.split(OPTION) ?? [], answer, analysis: analysis.replace(ANALYSIS, '') }
}

/** Every piece between two numbers is a question, also that before the first. */
export const readQuestions = (text: string): DraftQuestion[] => cutAtNumbers(text.trim()).map(partsOf).map(questionFrom)
