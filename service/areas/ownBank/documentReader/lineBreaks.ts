/** Decides which line breaks stay in the answers and explanations of a document. */
import { joined } from '@/api/readQuestions'
import { pattern } from './pattern'
import { CHINESE_NUMBER } from './words'

/** The width of a line in Latin letters. Chinese characters are twice as wide. */
const widthOf = (line: string) => line.length + (line.match(/[^\0-\u2E7F]/g)?.length ?? 0)

/** The least width of a line that fills a page. */
const NARROWEST = 50
/** The first line of an answer is narrower than the page, because "【答案】" was removed. */
const LEAST_SHARE = 0.75

/** The end of a line in the middle of a sentence. After a number it can be the end of a step: "=750万元", "d=2，". */
const IN_SENTENCE = /(?<!\d[\p{L}，、,]{0,2})[\p{L}，、,（《“-]$/u
/** The beginning of a point, an entry or a step: "（2）", "②", "贷：", "应纳税额=". */
const BEGINS_POINT = pattern`^([①-⑳•·-]|（?(\d{1,2}|[A-I]|${CHINESE_NUMBER})[）、．]|[^，。；]{1,8}[：=])`

/**
 * Returns a function that makes one text of several. It keeps the line breaks that a person wrote, and removes those that were
 * made by the edge of a page. These stand in the middle of a sentence, and no line in `all` is much wider.
 */
export function lineJoiner(all: string[]) {
  const widest = all.flatMap(text => text.split('\n')).reduce((width, line) => Math.max(width, widthOf(line)), 0)
  const fillsPage = (line: string) => widthOf(line) >= Math.max(NARROWEST, LEAST_SHARE * widest)
  const continues = (line: string, next = '') => fillsPage(line) && IN_SENTENCE.test(line) && !BEGINS_POINT.test(next)
  return (...texts: string[]) => {
    const lines = texts.flatMap(text => text.split('\n')).map(line => line.trim()).filter(Boolean)
    const paragraphs = lines.map((line, at) => line + (continues(line, lines[at + 1]) ? '\n' : '\n\n')).join('').split('\n\n')
    return paragraphs.map(joined).filter(Boolean).join('\n')
  }
}
