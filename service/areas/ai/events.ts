import { toBase64 } from '@/api/cipher'
import { aiAnswers } from '../../content/aiAnswers'
import { questions } from '../../content/questions'
import type { Question } from '../../content/types'
import type { Call } from '../../http/answer'
import { ownerOf } from '../account/logins'
import { FROZEN } from '../account/people'
import { searchesLeft, spendSearches } from '../purchase/searchCounts'
import { answerOf, textOf } from '../question/forms'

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

const written = (text: string): AiEvent[] =>
  [...(text.match(/.{1,12}/gsu) ?? []).map((content): AiEvent => ({ event: 'send', content })), { event: 'finish' }]

/** What happens on the way to an answer: the question bank knows it, or the AI writes it piece by piece. */
export function aiEvents({ title, isRepeat, questionId }: AiQuestion, { token, db }: Call): AiEvent[] {
  const person = ownerOf(token, db)
  if (!person) return [{ event: 'nologin' }]
  if (person.isFrozen) return written(FROZEN)
  if (searchesLeft(person, db) < 1) return [{ event: 'nopermission', questionId }]

  const known = isRepeat ? undefined : findInBank(title)
  const text = Object.hasOwn(aiAnswers, title) ? aiAnswers[title] : questions.find(({ id }) => isRepeat && id === questionId)?.analysis
  if (known || text) spendSearches(1, { remark: 'AI答疑', questionTitle: title }, person, db)
  return known ? [bankAnswer(known)] : written(text ?? UNKNOWN)
}

/** An event as the app reads it from the stream. */
export const eventLine = (event: AiEvent) => `data:${toBase64(new TextEncoder().encode(JSON.stringify(event)))}\n\n`
