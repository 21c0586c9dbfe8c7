/** Marks underlined words in a Word document. In a "填空题", and on a line that was filled in, they are the answer. */
import { pattern } from './pattern'

export const underlined = (text: string) => `\uE000${text}\uE001`
export const UNDERLINED = pattern`\uE000(?<text>[^\uE000\uE001]*)\uE001`
export const withoutMarks = (text: string) => text.replace(/[\uE000\uE001]/g, '')
