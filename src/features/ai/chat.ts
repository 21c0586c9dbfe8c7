import type { BankAnswer } from '@/api/ai'
import { QUESTION_LENGTH } from '@/api/ai'

export interface ChatAnswer {
  /** HTML, like the explanation in `analy`. */
  answer: string
  analy: string
  /** 1: the AI has written it, 0: it comes from the question bank. */
  isai: 0 | 1
}

/** A question of the chat, with its answers. */
export interface ChatItem {
  /** When the user asked the question, in ms since 1970. Also identifies the item. */
  seatId: number
  /** Id of the question in the bank that has the answer, or 0. */
  questionId: number
  title: string
  /** At most one answer of the AI and one of the question bank. */
  answers: ChatAnswer[]
  /** "load": no answer has arrived yet. "send": the AI is writing. */
  status: 'load' | 'send' | 'finish' | 'nologin' | 'nopermission' | 'error'
}

/** The dialog before the AI answers a question again. Both buttons continue. After the second one, the dialog never opens again. */
export const REMINDER = {
  title: '温馨提示',
  content: '重新作答为AI作答，需扣除1次搜题次数。',
  confirmText: '我知道了',
  cancelText: '不再提醒',
}

const HISTORY_HOLDS = 10

/** The name under which the phone stores the text in the input field of the AI's web page. */
export const UNSENT = 'chatUnsent'

export const isRefused = ({ status }: ChatItem) => status === 'nologin' || status === 'nopermission'

/** Returns the reason why a typed question cannot be sent, or undefined if it can. */
export function flawOf(question: string, shortest: number): string | undefined {
  if (!question) return '请输入你的问题'
  if (question.length < shortest) return '请输入至少6个关键字'
  if (question.length > QUESTION_LENGTH) return `问题太长，请精简到${QUESTION_LENGTH}字以内`
  return /[\u4e00-\u9fa5a-z\d]/i.test(question) ? undefined : '请输入包含中文或英文的问题'
}

const asLines = (texts: string[]) => texts.map(text => `${text}\n`).join('')

/** Adds an answer from the question bank to the text so far (`written`). An answer of type 2 replaces this text. */
export function bankAnswerText({ type, answer }: BankAnswer, written: string): string {
  if (!answer) return written
  if (Number(type) === 2) return answer.strAnswerDescr ?? ''

  const groups = (answer.groupAnswerList ?? []).map(group => asLines(Object.values(group)))
  return written + asLines(answer.strAnswerList ?? []) + asLines(groups)
}

export const withBreaks = (text: string) => text.replaceAll('\n', '<br/>')

const isItem = (item: Partial<ChatItem> | null) => typeof item?.title === 'string' && Array.isArray(item.answers)

/** Returns the stored history without items that are not readable. */
export const readHistory = (stored: unknown): ChatItem[] => Array.isArray(stored) ? stored.filter(isItem) : []

/** Adds an item at the end, or replaces it if the history already has it. Only the newest items are kept. */
export function withItem(history: ChatItem[], item: ChatItem): ChatItem[] {
  const at = history.findIndex(({ seatId }) => seatId === item.seatId)
  return (at < 0 ? [...history, item] : history.with(at, item)).slice(-HISTORY_HOLDS)
}
