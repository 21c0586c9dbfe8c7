/** Short answers that stand together, such as "1-5 ABCDA". */
import { VERDICT } from './plainAnswers'

const SHORT_ANSWER = `(?:[A-I]+(?:[、,，][A-I]+)*|${VERDICT})`
const SHORT_ENTRY = `[(（第]?(?<![\\d~～—–－至-])([1-9]\\d{0,3})(?:[题.．、:：)）]+|[-—–－]+)[^\\S\\n]?(?=${SHORT_ANSWER}(?:[\\s,，;；。(（第]|\\d+[-—–－.．、)）]|$))`
export const SHORT_ENTRIES = new RegExp(SHORT_ENTRY, 'g')
export const ONE_ENTRY = new RegExp(`^\\s*${SHORT_ENTRY}`)
export const TWO_ENTRIES = new RegExp(`^\\s*(?:.{0,30}(?:答\\s?案[】\\])）]?|[:：、])\\s*)?${SHORT_ENTRY}${SHORT_ANSWER}[\\s,，;；。]*${SHORT_ENTRY}`)

const RANGE = /(?<=^|[\s:：])([1-9]\d{0,3})[^\S\n]?[-~～—–－至]+[^\S\n]?(?!\1\D)([1-9]\d{0,3})[题.．、:：)）]*([A-ITVX√✓✔×✗✘对错正确误\s,，、;；]+)/gm
/** A row of numbers, and one of answers. */
const TABLE = new RegExp(`(?:题\\s?号\\s+|^[^\\S\\n]?)([1-9]\\d{0,3}(?:\\s+[1-9]\\d{0,3}){0,200})\\s+(?:答\\s?案[:：]?)?((?:\\s*${SHORT_ANSWER}(?=\\s|$)){1,200})`, 'gm')

/** Such as "1A 2B" and "1【A】2【B】". */
const BARE_ENTRIES = /^(?:[^\S\n]*[1-9]\d{0,3}[^\S\n]*[【[(（]?(?:[A-I]+|[TVX√✓✔×✗✘])[】\])）]?[,，;；]?\n?){2,200}$/gm
const BARE_ENTRY = /(\d+)[^\S\n]*[【[(（]?([A-I]+|[TVX√✓✔×✗✘])/g

/** Nothing but answers without numbers, such as "ABCDB ACDBA". */
export const ONLY_ANSWERS = /^[A-ITVX√✓✔×✗✘对错正确误\s,，、;；]+$/
const WORD = /[A-I]+|正确|错误|[TVX√✓✔×✗✘对错]/g
const SIGN = /正确|错误|[A-ITVX√✓✔×✗✘对错]/g

/** "ABD" may answer one question or three. */
export const mayBeOne = (answers: string) => /^A?B?C?D?E?F?G?H?I?$/.test(answers.replace(/[\s,，、]/g, ''))

const hasTwins = (signs: Iterable<string>) => new Set(signs).size < [...signs].length

/** Such as "ABBA" and "√×". */
export function areSeveral(written: string): boolean {
  const signs = ONLY_ANSWERS.test(written) ? written.match(SIGN) ?? [] : []
  return hasTwins(signs) || (signs.length > 1 && !/^[A-I]+$/.test(signs.join('')))
}

/** Such as "ABCDA BCD", but not "ABD ACD", which are two answers. */
function areGroups(written: string): boolean {
  const words = written.trim().split(/\s+/)
  const [{ length: size }] = words
  const haveOneSize = words.every((word, at) => word.length === size || (at === words.length - 1 && word.length < size))
  return words.length === 1 || size === 1 || (haveOneSize && !words.every(mayBeOne))
}

/** "AB C" are two answers or three, "A,B C,D" are two, "ABBA CD" never. */
export function answersFor(count: number, written: string): string[] | undefined {
  const hasGaps = /\S\s+\S/.test(written)
  const words = (hasGaps ? written.replace(/(?<=[A-I])[,，、](?=[A-I])/g, '') : written).match(WORD) ?? []
  const ways = [words.some(hasTwins) ? [] : words, areGroups(written) ? written.match(SIGN) ?? [] : []]
  return ways.find(({ length }) => length > 0 && length === count)
}

const areInOrder = (numbers: string[]) => numbers.every((number, at) => Number(number) === Number(numbers[0]) + at)
const entriesFrom = (first: string, answers: string[]) => `\n${answers.map((answer, at) => `${Number(first) + at}.${answer}`).join(' ')}\n`

/** "1-3 ABC" and a table of numbers and letters become "1.A 2.B 3.C". */
export const withSingleEntries = (text: string) => text
  .replace(BARE_ENTRIES, (written) => {
    const entries = [...written.matchAll(BARE_ENTRY)]
    return areInOrder(entries.map(([, number]) => number)) ? entriesFrom(entries[0][1], entries.map(([,, answer]) => answer)) : written
  })
  .replace(TABLE, (written, row: string, answers: string) => {
    const numbers = row.split(/\s+/)
    const given = answersFor(numbers.length, answers)
    if (given && areInOrder(numbers)) return entriesFrom(numbers[0], given)
    return written.startsWith('题') ? '' : written // a gap hides which are answered
  })
  .replace(RANGE, (written, first: string, last: string, answers: string) => {
    const single = answersFor(Number(last) - Number(first) + 1, answers)
    return single ? entriesFrom(first, single) : written
  })
