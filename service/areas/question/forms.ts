import type { AskAnswer } from '@/api/ask'
import type { Stem } from '@/api/question'
import { hasBlanks } from '@/api/question'
import type { Question } from '../../content/types'

/** A tag begins with a letter: the "<" of "x < 5" is text. */
export const textOf = (html: string) => html.replace(/<\/?[a-z][a-z\d]*(\s[^<>]*)?\/?>/gi, '').replace(/&nbsp;/g, ' ').trim()

/** A question as the app draws it. Where a picture shows the options, they have no texts. */
export function stemOf({ type, stem, optionGroups }: Question): Stem {
  const isParse = optionGroups.every(options => Object.values(options).some(Boolean))
  const options = optionGroups.length > 1 ? { groupOption: optionGroups } : { option: optionGroups[0] }
  return { type: String(type), content: stem, isParse, ...isParse && options }
}

/** The answer as search and AI give it: letters or texts, and one right option also in words, which judgements are shown with. */
export const answerOf = ({ type, optionGroups, answers, analysis }: Question): AskAnswer => ({
  type,
  answer: { strAnswerList: answers, strAnswerDescr: optionGroups[0]?.[answers[0]] },
  analy: analysis,
})

/** How many options each group has, or how many blanks there are. */
export const optionNumOf = ({ type, optionGroups, answers }: Question) => hasBlanks(type)
  ? String(answers.length)
  : optionGroups.map(options => Object.keys(options).length).join(',')
