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

/** How many questions a practice may have; the free ones need no membership. */
export const getTotalList = () => QUESTION_COUNTS.map(count => ({ txt: String(count), v: count, isFree: isFree(count) }))

/** The count that the user may have of the one they chose. */
export const getTotalNum = (count: number | undefined, isMember: boolean) =>
  count && (isMember || isFree(count)) ? count : PLAIN_COUNT

/** Chosen answers name their letters singly or in one text, such as "AB". */
export function objToArray(options: OptionTexts, chosen: string[] = []): OptionItem[] {
  const letters = chosen.join('')
  return Object.entries(options).map(([num, title]) => ({ num, title, isCheck: letters.includes(num) }))
}

/** For a question with several groups of options, each with its own answer. */
export const objToArray2 = (groups: OptionTexts[], answers: string[] = []) =>
  groups.map((options, at) => objToArray(options, answers.slice(at, at + 1)))

/** A day in parts, some days before or after the given one. */
export function getDate(from: Date | string = new Date(), offsetDays = 0) {
  // with "/" a text without a time is read as local time
  const day = new Date(typeof from === 'string' ? from.replaceAll('-', '/') : from)
  day.setDate(day.getDate() + offsetDays)

  const fullDate = time.formatTimeComm(day, 'Y-M-D')
  const [year, month, date] = fullDate.split('-')
  return { fullDate, year: Number(year), month, date, day: day.getDay() }
}
