import type { AskAnswer } from '@/api/ask'
import type { Stem } from '@/api/question'
import { hasBlanks } from '@/api/question'
import type { Question } from '../../content/types'

/** HTML without its tags. A tag begins with a letter, so the "<" in "x < 5" is text and stays. */
export const textOf = (html: string) => html.replace(/<\/?[a-z][a-z\d]*(\s[^<>]*)?\/?>/gi, '').replace(/&nbsp;/g, ' ').trim()

/** A question as the app shows it. If a picture shows the options, their texts are left out. */
export function stemOf({ type, stem, optionGroups }: Question): Stem {
  const isParse = optionGroups.every(options => Object.values(options).some(Boolean))
  const options = optionGroups.length > 1 ? { groupOption: optionGroups } : { option: optionGroups[0] }
  return { type: String(type), content: stem, isParse, ...isParse && options }
}

/** The answer as search and AI send it: letters or texts. The text of the right option is added, since the app shows it for judgements. */
export const answerOf = ({ type, optionGroups, answers, analysis }: Question): AskAnswer => ({
  type,
  answer: { strAnswerList: answers, strAnswerDescr: optionGroups[0]?.[answers[0]] },
  analy: analysis,
})

/** The number of options in each group, or the number of blanks. */
export const optionNumOf = ({ type, optionGroups, answers }: Question) => hasBlanks(type)
  ? String(answers.length)
  : optionGroups.map(options => Object.keys(options).length).join(',')
