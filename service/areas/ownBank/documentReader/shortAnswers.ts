/** Reads short answers that are written together, such as "1-5 ABCDA". */
import { pattern } from './pattern'
import { SHORT_ANSWER } from './words'

const ANSWER = pattern`${SHORT_ANSWER}|[是否]`
const SIGNS = new RegExp(ANSWER, 'g')
const WORDS = new RegExp(pattern`[A-I]+|${ANSWER}`, 'g')

/** A line that only contains answers without numbers, such as "ABCDB ACDBA". */
export const ONLY_ANSWERS = pattern`^(${ANSWER}|[\s，、；])+$`

const hasTwins = (signs: string[]) => new Set(signs).size < signs.length

/** Whether the letters may be the answer to one question: "ABD" may, "ABBA" may not. */
export const mayBeOne = (answers: string) => /^A?B?C?D?E?F?G?H?I?$/.test(answers.replace(/[\s,，、]/g, ''))

/** Cuts a text such as "AB C" or "ABBA" into `count` answers. Undefined if it has more or fewer. */
export function answersFor(count: number, written: string): string[] | undefined {
  if (!ONLY_ANSWERS.test(written)) return undefined

  const joined = written.replace(/(?<=[A-I])[,，、](?=[A-I])/g, '') // "A、B C" are two answers, and so are "AB、CD"
  const signs = /[A-I]{2}[,，、]/.test(written) ? [] : written.match(SIGNS) ?? [] // "AC、ABD" are two answers, never five
  return [joined.match(WORDS) ?? [], written.match(WORDS) ?? [], signs].find(({ length }) => length > 0 && length === count)
}

export interface Entry { value: number, answer: string }

/** An entry such as "1.A", "（2）AB", "3【√】" and "4-B", or several such as "5-7：ABA". */
const ENTRY = new RegExp(pattern`
  [【（第Q]?(?<first>[1-9]\d{0,3})( ～+ (?<last>[1-9]\d{0,3}))?
  [\s题．·、：）】～|=→]*[【（]?(?<signs>${SHORT_ANSWER}(${SHORT_ANSWER}|[\s，、；])*)[】）]?[\s，；。]*`, 'y')

/** Several entries in small letters, such as "1 b  2 c". */
const SMALL_ENTRIES = pattern`^(\d{1,4}[．、：）]? [a-i][\s，；]*){2,}$`

/** Whether the text contains answers to several questions, such as "ABBA" and "√×". */
export function areSeveral(written: string): boolean {
  const signs = ONLY_ANSWERS.test(written) ? written.match(SIGNS) ?? [] : []
  return hasTwins(signs) || (signs.length > 1 && !/^[A-I]+$/.test(signs.join('')))
}

/** Cuts "1.ABBA 5.CCD" into one entry for each letter. An entry with too many or too few letters gives empty answers. */
const cutEntries = (entries: Entry[]): Entry[] => entries.flatMap((entry, at) => {
  const { value, answer } = entry
  const count = entries[at + 1] ? entries[at + 1].value - value : answer.match(SIGNS)?.length ?? 0
  const answers = answersFor(count, answer) ?? ['', '']
  return answer ? answers.map((answer, place) => ({ value: value + place, answer })) : entry
})

/** The entries of a line, or none if it contains other text. A range with too many or too few answers gives empty answers. */
export function entriesIn(written: string): Entry[] {
  const line = SMALL_ENTRIES.test(written) ? written.toUpperCase() : /^[①-⑳]/.test(written) ? written.normalize('NFKC') : written
  const entries: Entry[] = []
  ENTRY.lastIndex = 0
  while (ENTRY.lastIndex < line.length) {
    const { first, last, signs } = ENTRY.exec(line)?.groups ?? {}
    if (!first) return []

    const answer = signs.replace(/[\s,，、;；]+$/, '')
    const answers = last ? answersFor(Number(last) - Number(first) + 1, answer) : [answer]
    entries.push(...(answers ?? ['', '']).map((answer, at) => ({ value: Number(first) + at, answer })))
  }
  return entries.length > 1 && entries.some(({ answer }) => areSeveral(answer)) ? cutEntries(entries) : entries
}
