/**
 * Reads the questions of a document, in all the ways in which people write them:
 * 1. `lines.ts` cuts the text into lines, and finds the kind of each line in the table of `lineKinds.ts`. New ways of writing belong there.
 * 2. `walk.ts` builds questions and lists of answers from the lines.
 * 3. `answerLists.ts` brings the answers of a list to their questions.
 * 4. `questions.ts` makes the records. `options.ts` finds the options, and `answers.ts` understands the answer.
 */
import type { DraftQuestion } from '@/api/question'
import { giveAnswers } from './answerLists'
import type { Line } from './lines'
import { readLines } from './lines'
import { beginsOptions } from './options'
import { questionsFrom, writtenQuestion } from './questions'
import { partsOf } from './walk'

/** Whether questions without numbers have become one question. The automatic numbers of old Word files can't be read. */
function haveRunTogether(lines: Line[], questions: number): boolean {
  const answers = lines.filter(({ kind, written }) => kind === 'answer' && written.includes('答案')).length
  const options = lines.filter(({ kind, written }) => kind === 'text' && beginsOptions(written)).length
  return answers >= 2 * questions || options > 2 * questions // an explanation may list the options too
}

/** Stops when it is clear that the document has more than `most` questions. */
export function textQuestions(text: string, most: number): DraftQuestion[] {
  const lines = readLines(text)
  const parts = partsOf(lines, 4 * most) // a question can have up to three items: itself, its answer and its explanation
  parts.forEach(giveAnswers)

  const items = parts.flatMap(({ asked }) => asked).flatMap(({ items }) => items)
  return items.length <= most && haveRunTogether(lines, items.length) ? [] : questionsFrom(items.map(writtenQuestion))
}
