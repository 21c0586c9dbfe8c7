import type { BankAnswer } from '@/api/ai'
import { QUESTION_LENGTH } from '@/api/ai'

export interface ChatAnswer {
  /** HTML, as is the explanation. */
  answer: string
  analy: string
  /** 1: the AI has written it, 0: it comes from the question bank. */
  isai: 0 | 1
}

/** A question and what came back for it. */
export interface ChatItem {
  /** When it was asked. */
  seatId: number
  /** The bank's question that has answered it; else 0. */
  questionId: number
  title: string
  /** One of each kind at most. */
  answers: ChatAnswer[]
  /** "load": nothing has come yet, "send": the AI is writing. */
  status: 'load' | 'send' | 'finish' | 'nologin' | 'nopermission' | 'error'
}

/** Before the AI answers again. Both buttons go on; the second one also for all times to come. */
export const REMINDER = {
  title: '温馨提示',
  content: '重新作答为AI作答，需扣除1次搜题次数。',
  confirmText: '我知道了',
  cancelText: '不再提醒',
}

const HISTORY_HOLDS = 10

/** Where the phone keeps what stands in the web page's field. */
export const UNSENT = 'chatUnsent'

export const isRefused = ({ status }: ChatItem) => status === 'nologin' || status === 'nopermission'

/** Why a typed question is not sent; nothing when it is. */
export function flawOf(question: string, shortest: number): string | undefined {
  if (!question) return '请输入你的问题'
  if (question.length < shortest) return '请输入至少6个关键字'
  if (question.length > QUESTION_LENGTH) return `问题太长，请精简到${QUESTION_LENGTH}字以内`
  return /[\u4e00-\u9fa5a-z\d]/i.test(question) ? undefined : '请输入包含中文或英文的问题'
}

const asLines = (texts: string[]) => texts.map(text => `${text}\n`).join('')

/** A described answer takes the place of what was written before; any other follows it. */
export function bankAnswerText({ type, answer }: BankAnswer, written: string): string {
  if (!answer) return written
  if (Number(type) === 2) return answer.strAnswerDescr ?? ''

  const groups = (answer.groupAnswerList ?? []).map(group => asLines(Object.values(group)))
  return written + asLines(answer.strAnswerList ?? []) + asLines(groups)
}

export const withBreaks = (text: string) => text.replaceAll('\n', '<br/>')

const isItem = (item: Partial<ChatItem> | null) => typeof item?.title === 'string' && Array.isArray(item.answers)

/** What can't be read counts as an empty history. */
export const readHistory = (stored: unknown): ChatItem[] => Array.isArray(stored) ? stored.filter(isItem) : []

/** The newest items, the oldest first. One that is known already keeps its place. */
export function withItem(history: ChatItem[], item: ChatItem): ChatItem[] {
  const at = history.findIndex(({ seatId }) => seatId === item.seatId)
  return (at < 0 ? [...history, item] : history.with(at, item)).slice(-HISTORY_HOLDS)
}
