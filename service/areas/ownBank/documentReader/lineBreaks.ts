/** Decides which line breaks stay in the answers and explanations of a document. */
import { joined } from '@/api/readQuestions'
import { pattern } from './pattern'
import { CHINESE_NUMBER } from './words'

/** The width of a line in Latin letters. Chinese characters are twice as wide. */
const widthOf = (line: string) => line.length + (line.match(/[^\0-\u2E7F]/g)?.length ?? 0)

/** A narrower line doesn't fill a page. */
const NARROWEST = 50
/** The first line of an answer is shorter than the others, because "【答案】" was removed. */
const LEAST_SHARE = 0.75

/** The end of a line inside a sentence, but not of a step or an amount, such as "=750万元" and "d=2，". */
const BREAKS_OFF = /(?<!\d[\p{L}，、,]{0,2})[\p{L}，、,（《“]$/u
/** The beginning of a point, an entry or a step: "（2）", "②", "贷：", "应纳税额=". */
const BEGINS_POINT = pattern`^([①-⑳•·-]|（?(\d{1,2}|[A-I]|${CHINESE_NUMBER})[）、．]|[^，。；]{1,8}[：=])`

/**
 * Returns a function that makes one text of several. It keeps the line breaks that a person wrote, and removes those that were
 * made by the edge of a page: the line is about as wide as the widest one in `all`, and its sentence continues below.
 */
export function lineJoiner(all: string[]) {
  const widest = all.flatMap(text => text.split('\n')).reduce((width, line) => Math.max(width, widthOf(line)), 0)
  const isFull = (line: string) => widthOf(line) >= Math.max(NARROWEST, LEAST_SHARE * widest)
  return (...texts: string[]) => {
    const lines = texts.flatMap(text => text.split('\n')).map(line => line.trim()).filter(Boolean)
    const paragraphs = lines.map((line, at) => isFull(line) && BREAKS_OFF.test(line) && !BEGINS_POINT.test(lines[at + 1]) ? `${line}\n` : `${line}\n\n`)
    return paragraphs.join('').split('\n\n').map(joined).filter(Boolean).join('\n')
  }
}
