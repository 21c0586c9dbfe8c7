/*
 * Measures how well questionsIn reads back texts that randomDocument makes from a seed, together
 * with the questions written in them. Loading the module reads 600 documents into one shared list,
 * and three tests count the documents in it that have a certain kind of fault. Another test slips
 * an extra sentence into each text and looks for it in the result. The last test prints chosen
 * documents with their faults, which is useful only if a seed gives the same document again.
 */
import { expect, it } from 'vitest'
import { isJudgement, type DraftQuestion } from '@/api/question'
import { questionsIn } from './documentQuestions'
import { randomDocument, type Written } from './testDocuments'

const COUNT = 600

/** The numbers of documents to print, with all of their faults: `DOCUMENTS=17,40 npx vitest run documents.random`. */
const PRINTED = process.env.DOCUMENTS?.split(',').map(Number) ?? []

/**
 * "wrong answer": the answer differs from the written one.
 * "text": a title, an option or an explanation is missing, incomplete or too long.
 */
type Fault = 'wrong answer' | 'text' | 'no answer'

/** Leaves out white space, blanks and empty brackets, "故选B", and punctuation at the beginning and the end. */
const plain = (text = '') => text.normalize('NFKC').replace(/\s|_|\(\s*\)/g, '')
  .replace(/(故|因此)(本题)?(选|答案为):?[A-Z、,]+。?/, '').replace(/^[,.;:。、]+|[,.;:。、]+$/g, '')

function faultsOf(written: Written[], arrived: DraftQuestion[]) {
  const faults: { fault: Fault, written: string, arrived: string }[] = []
  const compare = (fault: Fault, one = '', other = '') => plain(one) !== plain(other) && faults.push({ fault, written: one, arrived: other })
  const rest = [...arrived]
  for (const { title, options, answer, explanation } of written) {
    // Containing the written title is enough for a match, because other text may have stuck to it;
    // the comparison of titles below still reports such a surplus.
    const at = rest.findIndex(question => plain(question.title).includes(plain(title)))
    // Taking the match out of the rest lets each arrived question serve only once, so two equal
    // titles need two arrived questions.
    const [found] = at < 0 ? [] : rest.splice(at, 1)
    compare('text', title, found?.title)
    if (!found) continue
    const texts = isJudgement(found.questionType) ? [] : Object.values(found.option ?? {})
    // The longer list sets the count, so a lost option and a surplus one are both faults: with 4
    // written and 3 arrived, the fourth is compared with nothing.
    for (let place = 0; place < Math.max(options.length, texts.length); place++) compare('text', options[place], texts[place])
    compare('text', explanation, found.jiexiText)
    const [right, given] = [answer, found.strAnswerList ?? []].map(texts => texts.map(plain).join(' | '))
    // Where "A | B" is written, "A" is a wrong answer but an empty list is no answer; the two
    // kinds have different limits below.
    if (given !== right) faults.push({ fault: given ? 'wrong answer' : 'no answer', written: `${title} → ${right}`, arrived: `${given}` })
  }
  // What is left was never written as a question, for example a piece of an explanation taken for
  // one.
  for (const { title } of rest) compare('text', '', title)
  return faults
}

function readDocument(seed: number) {
  const { text, questions } = randomDocument(seed)
  const faults = faultsOf(questions, questionsIn({ text }))
  /** The document with its faults, or with those of one kind. */
  const report = (kind?: Fault) => [
    `\n===== Document ${seed} =====\n${text}\n----- What is wrong -----`,
    ...faults.filter(({ fault }) => !kind || fault === kind).map(({ fault, written, arrived }) => `${fault}\n  written: ${written}\n  arrived: ${arrived}`),
  ].join('\n')
  return { faults, report }
}

const documents = Array.from({ length: COUNT }, (_, seed) => readDocument(seed))

// The number is the most documents, not faults, that may fail: 600 / 50 = 12 for missing answers.
it.each<[string, Fault, number]>([
  ['gives no wrong answer', 'wrong answer', 0],
  ['reads all titles, options and explanations exactly', 'text', 0],
  ['finds all answers in at least 49 of 50 documents', 'no answer', COUNT / 50],
])('%s', (_, kind, most) => {
  const failed = documents.filter(({ faults }) => faults.some(({ fault }) => fault === kind))
  const reports = failed.slice(0, 3).map(({ report }) => report(kind))
  expect(failed.length, `${reports.join('\n')}\n\nDocuments with this fault`).toBeLessThanOrEqual(most)
})

it('loses no sentence, wherever it is written', () => {
  const SENTENCE = '熊猫每天早上在竹林里散步'
  const lost = Array.from({ length: COUNT }, (_, seed) => {
    const lines = randomDocument(seed).text.split('\n')
    // The place moves with the seed, from behind the first line to behind the last: with 40 lines,
    // seed 83 inserts at index 1 + 3 = 4. Even seeds also put blank lines around the sentence.
    const text = lines.toSpliced(1 + seed % lines.length, 0, seed % 2 ? `${SENTENCE}。` : `\n${SENTENCE}。\n`).join('\n')
    return JSON.stringify(questionsIn({ text })).includes(SENTENCE) ? [] : text
  }).flat()
  expect(lost).toEqual([])
})

it.runIf(PRINTED.length)('prints the documents that are named in DOCUMENTS', () => {
  for (const seed of PRINTED) console.log(readDocument(seed).report())
})
