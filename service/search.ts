import { questions } from './content/questions'
import type { Question } from './content/types'
import { textOf } from './questionForms'

/** A hit holds at least this share of what was asked for. */
const ENOUGH = 0.3

const SEAM = 4.5

/** What texts are compared by: pairs of Chinese characters, words and numbers. Signs, blanks and wide letters make no difference. */
function termsOf(text: string): string[] {
  const plain = text.normalize('NFKC').toLowerCase().replace(/\s/g, '')
  const characters = plain.match(/\p{Script=Han}/gu) ?? []
  const pairs = characters.slice(1).map((character, at) => characters[at] + character)
  return [...pairs, ...plain.match(/[a-z]+|\d+/g) ?? []]
}

const allTermsOf = ({ stem, material = '', optionGroups }: Question) =>
  new Set([stem, material, ...optionGroups.flatMap(options => Object.values(options))].flatMap(text => termsOf(textOf(text))))

const termCounts = new Map<Question, number>()
const questionsWith = new Map<string, Question[]>()

for (const question of questions) {
  const terms = allTermsOf(question)
  termCounts.set(question, terms.size)
  for (const term of terms) questionsWith.set(term, [...questionsWith.get(term) ?? [], question])
}

/** The fewer questions hold a term, the more it tells. One that none holds is mostly the seam of two words. */
function weightOf(term: string) {
  const holders = questionsWith.get(term)?.length
  return holders ? Math.log(1 + questions.length / (1 + holders)) : SEAM
}

const totalWeight = (terms: Set<string>) => [...terms].reduce((sum, term) => sum + weightOf(term), 0)

/** Every question that shares a term with the texts, the closest first. */
function rank(asked: Set<string>[]) {
  const found = new Map<Question, number>()
  for (const term of new Set(asked.flatMap(terms => [...terms]))) {
    for (const question of questionsWith.get(term) ?? []) found.set(question, (found.get(question) ?? 0) + weightOf(term))
  }
  return [...found]
    .sort(([one, weight], [other, otherWeight]) => otherWeight - weight || termCounts.get(one)! - termCounts.get(other)!) // the same words fill more of the shorter one
}

/**
 * The questions that somebody may mean, the closest first.
 * Several texts come from one photo: the lines of one question, or several questions.
 */
export function findQuestions(texts: string[]): Question[] {
  const asked = texts.map(text => new Set(termsOf(text)))
  const enough = ENOUGH * Math.max(...asked.map(totalWeight))
  return rank(asked).filter(([, weight]) => weight >= enough).map(([question]) => question)
}

const RELATED = 5

/** Other questions of the subject that ask about the same, and whose answer is known. */
export const relatedTo = (question: Question): Question[] => rank([allTermsOf(question)])
  .map(([other]) => other)
  .filter(other => other !== question && other.subjectId === question.subjectId && other.answers.length > 0)
  .slice(0, RELATED)
