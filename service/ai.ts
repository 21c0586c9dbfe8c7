import { toBase64 } from '@/api/cipher'
import { ownerOf } from './accounts'
import type { Call } from './answer'
import { aiAnswers } from './content/aiAnswers'
import { questions } from './content/questions'
import type { Question } from './content/types'
import { answerOf, textOf } from './questionForms'
import { searchesLeft, spendSearches } from './rights'

export interface AiQuestion {
  title: string
  /** 1: the AI answers again what the question bank has answered. */
  isRepeat: number
  questionId: number
}

export interface AiEvent {
  event: 'send' | 'finish' | 'success' | 'nologin' | 'nopermission'
  content?: string
  questionId?: number
}

/** Between two pieces of a text, in milliseconds. */
const PAUSE = 40
/** Fewer letters than these are found everywhere. */
const SHORTEST = 6
const UNKNOWN = '本地服务没有接入AI模型，只能回答推荐的问题和题库里的试题。'

/** Wordings differ in blanks and signs. */
const wording = (text: string) => textOf(text).replace(/[\s\p{P}]/gu, '')

function findInBank(title: string): Question | undefined {
  const words = wording(title)
  if (words.length < SHORTEST) return undefined

  return questions.find(({ stem, answers }) => answers.length && wording(stem).includes(words))
}

const bankAnswer = (question: Question): AiEvent =>
  ({ event: 'success', content: JSON.stringify({ questionId: question.id, ...answerOf(question) }) })

/** What happens on the way to an answer: the question bank knows it, or the AI writes it piece by piece. */
export async function* aiEvents({ title, isRepeat, questionId }: AiQuestion, { token, state }: Call): AsyncGenerator<AiEvent> {
  const person = ownerOf(token, state)
  if (!person) {
    yield { event: 'nologin' }
    return
  }
  if (searchesLeft(person, state) < 1) {
    yield { event: 'nopermission', questionId }
    return
  }

  const known = isRepeat ? undefined : findInBank(title)
  const text = aiAnswers[title] ?? questions.find(({ id }) => isRepeat && id === questionId)?.analysis
  if (known || text) spendSearches(1, { remark: 'AI答疑', questionTitle: title }, person, state)
  if (known) {
    yield bankAnswer(known)
    return
  }
  for (const content of (text ?? UNKNOWN).match(/.{1,12}/gsu) ?? []) {
    yield { event: 'send', content }
    await new Promise(resolve => setTimeout(resolve, PAUSE))
  }
  yield { event: 'finish' }
}

/** An event as the app reads it from the stream. */
export const eventLine = (event: AiEvent) => `data:${toBase64(new TextEncoder().encode(JSON.stringify(event)))}\n\n`
