import type { Ref } from 'vue'
import { computed, reactive, ref, shallowReactive } from 'vue'
import type { AiEvent, AiQuestion, BankAnswer } from '@/api/ai'
import type { StreamTask } from '@/shell/http'
import type { StreamFormat } from './answerStream'
import { bringsText, readStream } from './answerStream'
import type { ChatAnswer, ChatItem } from './chat'
import { bankAnswerText, flawOf, isRefused, withBreaks } from './chat'

/** What differs between the chat in the app and the one on the web page. */
export interface ChatHost {
  /** What is being typed, where the host keeps it for another visit. */
  keyword?: Ref<string>
  openStream: (question: AiQuestion) => StreamTask
  format: StreamFormat
  /** The fewest characters of a typed question. */
  shortest: number
  tell: (text: string) => void
  /** Reminds of what a second answer costs; true when the user goes on. */
  mayRepeat: () => Promise<boolean>
  /** An item has got an answer, or more of it. */
  keep: (item: ChatItem) => void
  /** The end of the conversation has moved. */
  follow: () => void
  onSent?: () => void
  onLoginRefused?: () => void
}

function readBankAnswer(content = ''): BankAnswer | null {
  try {
    return JSON.parse(content)
  } catch {
    return null
  }
}

/** A conversation with the AI. It knows none of the app's services, so that the web page can have one too. */
export function useChat(host: ChatHost) {
  const { keyword = ref('') } = host
  const items = ref<ChatItem[]>([])
  /** The question that a search card is offered for. */
  const relateAskId = ref(0)
  /** The items whose answer is on its way, each with how to stop it. */
  const streams = shallowReactive(new Map<ChatItem, () => void>())
  /** The AI is writing, and no further question is taken. */
  const isSend = computed(() => [...streams.keys()].some(({ status }) => status === 'send'))

  /** A double tap is not paid for twice. */
  const mustWait = (title: string) => isSend.value || [...streams.keys()].some(item => item.title === title)

  function updateChat(item: ChatItem, entry: ChatAnswer) {
    if (!entry.answer) return

    const at = item.answers.findIndex(({ isai }) => isai === entry.isai)
    item.answers[at < 0 ? item.answers.length : at] = entry
    host.keep(item)
  }

  /** The question goes back to the field; one that the bank has answered can be repeated where it stands. */
  function fail(item: ChatItem) {
    item.status = 'error'
    if (!item.questionId) keyword.value ||= item.title
  }

  function takeBankAnswer(item: ChatItem, known: BankAnswer | null, written: string) {
    if (!known) return fail(item)

    item.status = 'finish'
    item.questionId = known.questionId ?? 0
    updateChat(item, { answer: bankAnswerText(known, written), analy: known.analy ?? '', isai: 0 })
  }

  function end(item: ChatItem, { event, content, questionId }: AiEvent, written: string) {
    streams.delete(item)
    if (event === 'success') return takeBankAnswer(item, readBankAnswer(content), written)
    if (event === 'error') return fail(item)

    if (['finish', 'nologin', 'nopermission'].includes(event)) item.status = event as ChatItem['status']
    if (event === 'finish') updateChat(item, { answer: written, analy: '', isai: 1 })
    if (event === 'nologin') host.onLoginRefused?.()
    if (event === 'nopermission') relateAskId.value = questionId ?? 0
  }

  function send(item: ChatItem, isRepeat: 0 | 1) {
    if (keyword.value === item.title) keyword.value = '' // other text is the next question
    items.value = items.value.filter(other => !isRefused(other) || other.answers.length > 0)
    if (!items.value.includes(item)) items.value.push(item)
    item.status = 'load'
    host.onSent?.()

    const follow = item === items.value.at(-1) ? host.follow : () => {}
    const task = host.openStream({ title: item.title, isRepeat, questionId: item.questionId })
    let written = ''
    streams.set(item, readStream(task, host.format, (event) => {
      if (bringsText(event)) {
        written += withBreaks(event.content!)
        item.status = 'send'
        updateChat(item, { answer: written, analy: '', isai: 1 })
      } else {
        end(item, event, written)
      }
      follow()
    }))
    follow()
  }

  /** Asks what is given as it is, and without it what the user has typed. */
  function sendMessage(given?: string) {
    const title = given ?? keyword.value
    if (mustWait(title)) return

    const flaw = given ? undefined : flawOf(title, host.shortest)
    if (flaw) return host.tell(flaw)

    const seatId = Math.max(Date.now(), (items.value.at(-1)?.seatId ?? 0) + 1)
    send(reactive({ seatId, questionId: 0, title, answers: [], status: 'load' }), 0)
  }

  /** Has the AI answer what the question bank has answered. */
  async function repeat(item: ChatItem) {
    if (!mustWait(item.title) && await host.mayRepeat() && !mustWait(item.title)) send(item, 1)
  }

  /** Somebody has logged in. What is on its way lacks their login, and waits for them; of another user they see no answer. */
  function changeUser(isAnother: boolean) {
    streams.forEach((stop, item) => {
      stop()
      item.status = 'nologin'
    })
    streams.clear()
    if (isAnother) items.value = items.value.filter(item => isRefused(item) && item.answers.length === 0)
  }

  /** Asks as before what was refused. */
  function askAgain() {
    const item = items.value.find(isRefused)
    if (item && !mustWait(item.title)) send(item, item.answers.length > 0 ? 1 : 0)
  }

  const isAwaited = (item: ChatItem) => streams.has(item)

  return { keyword, items, relateAskId, isSend, isAwaited, sendMessage, repeat, askAgain, changeUser }
}
