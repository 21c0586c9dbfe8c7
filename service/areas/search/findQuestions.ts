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

/** A whole page of questions has fewer letters; what goes beyond is not looked at. */
export const LONGEST_SEARCH = 3000

/** "80 000" and "80,000" are the same number as "80000". */
const THOUSANDS = /(?<![\d.])\d{1,3}([ ,]\d{3})+(?!\d)/g

/** What texts are compared by: pairs of Chinese characters, words and numbers. Signs, blanks and wide letters make no difference. */
export function termsOf(text: string): Set<string> {
  const plain = text.normalize('NFKC').toLowerCase().replace(THOUSANDS, number => number.replace(/\D/g, ''))
  const pairs = plain.split(ASKING).flatMap((phrase) => {
    const characters = phrase.match(/\p{Script=Han}/gu) ?? []
    return characters.slice(1).map((character, at) => characters[at] + character)
  })
  return new Set([...pairs, ...plain.match(/[a-z]{2,}|\d{2,}/g) ?? []])
}

const union = (sets: Set<string>[]) => new Set(sets.flatMap(terms => [...terms]))

const pointNames = (pointId: number) => pointPath(pointId).slice(1).map(({ name }) => name)

const termsIn = (parts: string[]) => union(parts.map(html => termsOf(textOf(html))))

/** What a term counts by where it stands: people ask in the words of a stem, some copy an option, and hardly anybody an analysis. */
function countsOf({ stem, material = '', optionGroups, answers, analysis, pointId }: Question): Map<string, number> {
  const parts: [number, string[]][] = [
    [0.6, [...answers, analysis]],
    [0.9, [material, ...optionGroups.flatMap(Object.values<string>)]],
    [1, [stem, ...pointNames(pointId)]],
  ]
  return new Map(parts.flatMap(([count, texts]) => [...termsIn(texts)].map(term => [term, count] as const)))
}

const stemTerms = new Map(questions.map(question => [question, termsIn([question.stem])]))
/** What each term counts in the questions that hold it. */
const questionsWith = new Map<string, Map<Question, number>>()

for (const question of questions) {
  for (const [term, count] of countsOf(question)) {
    const holders = questionsWith.get(term)
    if (holders) holders.set(question, count)
    else questionsWith.set(term, new Map([[question, count]]))
  }
}

/** The fewer questions hold a term, the more it tells. */
const weightOf = (term: string) => Math.log(1 + questions.length / (1 + (questionsWith.get(term)?.size ?? 0)))

const totalWeight = (terms: Iterable<string>) => sumOf([...terms], weightOf)

const stemHolds = (question: Question, asked: Set<string>) => [...asked].every(term => stemTerms.get(question)!.has(term))

/** Every question that shares a term with what was asked for, the closest first. */
function rank(asked: Set<string>) {
  const found = new Map<Question, number>()
  for (const term of asked) {
    const weight = weightOf(term)
    for (const [question, count] of questionsWith.get(term) ?? []) found.set(question, (found.get(question) ?? 0) + count * weight)
  }
  return [...found].sort(([one, weight], [other, otherWeight]) => otherWeight - weight
    || Number(stemHolds(other, asked)) - Number(stemHolds(one, asked))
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
export const relatedTo = (question: Question): Question[] => rank(new Set(countsOf(question).keys()))
  .map(([other]) => other)
  .filter(other => other !== question && other.subjectId === question.subjectId && other.answers.length > 0)
  .slice(0, RELATED)

/** A photo says so much that hardly a second question fits all of it, so those that are like the best one follow. */
export const withSimilar = (found: Question[]): Question[] => [...new Set([...found, ...found.slice(0, 1).flatMap(relatedTo)])]
