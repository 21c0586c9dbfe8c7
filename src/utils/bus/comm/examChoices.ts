import { brand } from '@/config/brand'
import { time } from '@/utils/comm/core/time'

/** The texts of a question's options by their letters. */
export type OptionTexts = Record<string, string>

export interface OptionItem {
  num: string
  title: string
  isCheck: boolean
}

const QUESTION_COUNTS = [5, 10, 20, 30, 40, 50, 100]
const PLAIN_COUNT = 5

const isFree = (count: number) => brand.freeQuestionCounts.includes(count)

/** The numbers of questions that a practice can have. Numbers with `isFree` need no membership. */
export const getTotalList = () => QUESTION_COUNTS.map(count => ({ txt: String(count), v: count, isFree: isFree(count) }))

/** The number of questions that the user gets after choosing `count`. */
export const getTotalNum = (count: number | undefined, isMember: boolean) =>
  count && (isMember || isFree(count)) ? count : PLAIN_COUNT

/** `chosen` has one letter in each text, or several letters in one text, such as "AB". */
export function objToArray(options: OptionTexts, chosen: string[] = []): OptionItem[] {
  const letters = chosen.join('')
  return Object.entries(options).map(([num, title]) => ({ num, title, isCheck: letters.includes(num) }))
}

/** For a question with several groups of options, each with its own answer. */
export const objToArray2 = (groups: OptionTexts[], answers: string[] = []) =>
  groups.map((options, at) => objToArray(options, answers.slice(at, at + 1)))

/** The parts of the date that is `offsetDays` after `from`, or before it if the number is negative. */
export function getDate(from: Date | string = new Date(), offsetDays = 0) {
  // a date with "-" and without a time would be read as UTC, and one with "/" is read as local time
  const day = new Date(typeof from === 'string' ? from.replaceAll('-', '/') : from)
  day.setDate(day.getDate() + offsetDays)

  const fullDate = time.formatTimeComm(day, 'Y-M-D')
  const [year, month, date] = fullDate.split('-')
  return { fullDate, year: Number(year), month, date, day: day.getDay() }
}
