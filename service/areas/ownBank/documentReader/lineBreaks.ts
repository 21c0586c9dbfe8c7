/** Decides which line breaks stay in the answers and explanations of a document. */
import { joined } from '@/api/readQuestions'
import { pattern } from './pattern'
import { CHINESE_NUMBER } from './words'

/** The width of a line in Latin letters. Chinese characters are twice as wide. */
const widthOf = (line: string) => line.length + (line.match(/[^\0-\u2E7F]/g)?.length ?? 0)

/** The least width of a line that fills a page or a column. */
const NARROWEST = 40

/** A line that ends in the middle of a sentence. With "=", it can be a step of a calculation. */
const IN_SENTENCE = /^[^=]*[\p{L}\d，、,（《“-]$/u
/** The end of a sentence: "。", or "。（2分）". */
const ENDS_SENTENCE = pattern`[。.；？！]( （[^（）]*分）)?$`
/** The beginning of a point: "（2）", "②", "二是", "第二，". */
const BEGINS_POINT = pattern`^([①-⑳•·-]|（?第?(\d{1,2}|[A-I]|${CHINESE_NUMBER})[）、．，是])`

/**
 * Makes one text of several. It keeps the line breaks that a person wrote, and removes those that were made by the edge of a page:
 * they stand inside a sentence that ends with its sign, and the lines above them are about as wide as the widest line of the text.
 */
export function textOf(...texts: string[]): string {
  const lines = texts.flatMap(text => text.split('\n')).map(line => line.trim()).filter(Boolean)
  const widest = lines.reduce((width, line) => Math.max(width, widthOf(line)), NARROWEST)
  const fillsPage = (line: string, at: number) => widthOf(line) >= widest * (at ? 0.9 : 0.75) // "【答案】" was removed from the first line
  const continues = (line: string, at: number) =>
    at + 1 < lines.length && fillsPage(line, at) && IN_SENTENCE.test(line) && !BEGINS_POINT.test(lines[at + 1])

  const found: string[] = []
  let begin = 0
  for (const [at, line] of lines.entries()) {
    if (continues(line, at)) continue
    const sentence = lines.slice(begin, at + 1).join('\n')
    found.push(...ENDS_SENTENCE.test(sentence) ? [sentence] : sentence.split('\n'))
    begin = at + 1
  }
  return found.map(joined).filter(Boolean).join('\n')
}
