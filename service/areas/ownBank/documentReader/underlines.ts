/** Marks underlined words in a Word document. In a "填空题", and on a line that was filled in, they are the answer. */
import { pattern } from './pattern'

export const underlined = (text: string) => `\uE000${text}\uE001`
export const UNDERLINED = pattern`\uE000(?<text>[^\uE000\uE001]*)\uE001`
/** Coloured words are marked too, until it is clear whether they can be an answer. */
export const coloured = (text: string) => `\uE002${text}\uE001`
export const COLOURED = /\uE002(?<text>[^\uE000-\uE002]*)\uE001/g
/** Stands in front of a line of an answer, so that its number begins no question. */
export const WITHOUT_NUMBER = '\uE001'
export const withoutMarks = (text: string) => text.replace(/[\uE000-\uE002]/g, '')
