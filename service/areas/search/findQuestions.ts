import { pointPath } from '../../content/pool'
import { questions } from '../../content/questions'
import type { Question } from '../../content/types'
import { sumOf } from '../../numbers'
import { textOf } from '../question/forms'

/** A hit holds this share of what was asked for. */
const ENOUGH = 0.33

/** Or this share of its stem was asked for, among other things: several questions, or a message around one. */
const MOST = 0.6

/** Words that ask, and say nothing of what about. What stands before one does not belong with what stands behind it. */
const ASKING = /什么|哪[些个种里]?|怎么样?|怎样|如何|多[少久长]|几[个种]?|请问|包括|意思|可以|应该?|[是的了吗呢有上最]/

/** What texts are compared by: pairs of Chinese characters, words and numbers. Signs, blanks and wide letters make no difference. */
export function termsOf(text: string): Set<string> {
  const plain = text.normalize('NFKC').toLowerCase()
  const pairs = plain.split(ASKING).flatMap((phrase) => {
    const characters = phrase.match(/\p{Script=Han}/gu) ?? []
    return characters.slice(1).map((character, at) => characters[at] + character)
  })
  return new Set([...pairs, ...plain.match(/[a-z]{2,}|\d{2,}/g) ?? []])
}

const union = (sets: Set<string>[]) => new Set(sets.flatMap(terms => [...terms]))

const pointNames = (pointId: number) => pointPath(pointId).slice(1).map(({ name }) => name)

const allTermsOf = ({ stem, material = '', optionGroups, answers, analysis, pointId }: Question) =>
  union([stem, material, ...optionGroups.flatMap(Object.values<string>), ...answers, analysis, ...pointNames(pointId)]
    .map(html => termsOf(textOf(html))))

const stemTerms = new Map(questions.map(question => [question, termsOf(textOf(question.stem))]))
const optionTerms = new Map(questions.map(question =>
  [question, union(question.optionGroups.flatMap(Object.values<string>).map(html => termsOf(textOf(html))))]))
const questionsWith = new Map<string, Question[]>()

for (const question of questions) {
  for (const term of allTermsOf(question)) {
    const holders = questionsWith.get(term)
    if (holders) holders.push(question)
    else questionsWith.set(term, [question])
  }
}

/** The fewer questions hold a term, the more it tells. */
const weightOf = (term: string) => Math.log(1 + questions.length / (1 + (questionsWith.get(term)?.length ?? 0)))

const totalWeight = (terms: Iterable<string>) => sumOf([...terms], weightOf)

/** People copy a stem, perhaps with its options, and hardly an analysis: 2 where the stem holds all the terms, 1 where both do. */
function likenessToCopy(question: Question, terms: string[]) {
  const beyondStem = terms.filter(term => !stemTerms.get(question)!.has(term))
  if (beyondStem.length === 0) return 2
  return beyondStem.every(term => optionTerms.get(question)!.has(term)) ? 1 : 0
}

/** Every question that shares a term with what was asked for, the closest first. */
function rank(asked: Set<string>) {
  const found = new Map<Question, number>()
  for (const term of asked) {
    for (const question of questionsWith.get(term) ?? []) found.set(question, (found.get(question) ?? 0) + weightOf(term))
  }
  const terms = [...asked]
  return [...found].sort(([one, weight], [other, otherWeight]) => otherWeight - weight
    || likenessToCopy(other, terms) - likenessToCopy(one, terms)
    || stemTerms.get(one)!.size - stemTerms.get(other)!.size) // the same words fill more of the shorter one
}

function isWithin(question: Question, asked: Set<string>) {
  const terms = stemTerms.get(question)!
  return totalWeight([...terms].filter(term => asked.has(term))) > MOST * totalWeight(terms)
}

/**
 * The questions that somebody may mean, the closest first.
 * Several texts come from one photo: the lines of one question, or several questions.
 */
export function findQuestions(texts: string[]): Question[] {
  const lines = texts.map(termsOf)
  const asked = union(lines)
  const enough = ENOUGH * Math.max(...lines.map(totalWeight))
  return rank(asked).filter(([question, weight]) => weight >= enough || isWithin(question, asked)).map(([question]) => question)
}

const RELATED = 5

/** Other questions of the subject that ask about the same, and whose answer is known. */
export const relatedTo = (question: Question): Question[] => rank(allTermsOf(question))
  .map(([other]) => other)
  .filter(other => other !== question && other.subjectId === question.subjectId && other.answers.length > 0)
  .slice(0, RELATED)

/** A photo says so much that hardly a second question fits all of it, so those that are like the best one follow. */
export const withSimilar = (found: Question[]): Question[] => [...new Set([...found, ...found.slice(0, 1).flatMap(relatedTo)])]
