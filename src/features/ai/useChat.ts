import type { Ref } from 'vue'
import { computed, reactive, ref, shallowReactive } from 'vue'
import type { AiEvent, AiQuestion, BankAnswer } from '@/api/ai'
import type { StreamTask } from '@/shell/http'
import type { StreamFormat } from './answerStream'
import { bringsText, readStream } from './answerStream'
import type { ChatAnswer, ChatItem } from './chat'
import { bankAnswerText, flawOf, isRefused, withBreaks } from './chat'

/** The differences between the chat in the app and the chat on the web page. */
export interface ChatHost {
  /** The text in the input field, if the host stores this text for the next visit. */
  keyword?: Ref<string>
  openStream: (question: AiQuestion) => StreamTask
  format: StreamFormat
  /** The smallest number of characters in a typed question. */
  shortest: number
  tell: (text: string) => void
  /** Reminds the user that a second answer costs a search. Returns true if the user wants to continue. */
  mayRepeat: () => Promise<boolean>
  /** Stores an item. Called each time a part of its answer has arrived. */
  keep: (item: ChatItem) => void
  /** Scrolls to the end of the chat. Called each time the chat has become longer. */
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

/** A chat with the AI. It uses none of the app's services, because the web page has this chat, too. */
export function useChat(host: ChatHost) {
  const { keyword = ref('') } = host
  const items = ref<ChatItem[]>([])
  /** Id of the question for which the user needs a search card. */
  const relateAskId = ref(0)
  /** The items whose answers are still arriving, each with the function that stops its stream. */
  const streams = shallowReactive(new Map<ChatItem, () => void>())
  /** Whether the AI is writing. The user can't send another question during this time. */
  const isSend = computed(() => [...streams.keys()].some(({ status }) => status === 'send'))

  /** Also true for a question that is being answered, so that a double tap does not cost two searches. */
  const mustWait = (title: string) => isSend.value || [...streams.keys()].some(item => item.title === title)

  function updateChat(item: ChatItem, entry: ChatAnswer) {
    if (!entry.answer) return

    const at = item.answers.findIndex(({ isai }) => isai === entry.isai)
    item.answers[at < 0 ? item.answers.length : at] = entry
    host.keep(item)
  }

  /** Puts the question back into the input field, unless the bank has answered it: the user can then repeat it in the chat. */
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
    if (keyword.value === item.title) keyword.value = '' // any other text is already the next question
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

  /** Sends the `given` question without checking it, or else the text that the user has typed. */
  function sendMessage(given?: string) {
    const title = given ?? keyword.value
    if (mustWait(title)) return

    const flaw = given ? undefined : flawOf(title, host.shortest)
    if (flaw) return host.tell(flaw)

    const seatId = Math.max(Date.now(), (items.value.at(-1)?.seatId ?? 0) + 1)
    send(reactive({ seatId, questionId: 0, title, answers: [], status: 'load' }), 0)
  }

  /** Lets the AI answer a question that the question bank has already answered. */
  async function repeat(item: ChatItem) {
    if (!mustWait(item.title) && await host.mayRepeat() && !mustWait(item.title)) send(item, 1)
  }

  /** Called after a login. Stops all streams, which were opened without this login. If `isAnother`, removes the other user's answers. */
  function changeUser(isAnother: boolean) {
    streams.forEach((stop, item) => {
      stop()
      item.status = 'nologin'
    })
    streams.clear()
    if (isAnother) items.value = items.value.filter(item => isRefused(item) && item.answers.length === 0)
  }

  /** Sends the first refused question again. */
  function askAgain() {
    const item = items.value.find(isRefused)
    if (item && !mustWait(item.title)) send(item, item.answers.length > 0 ? 1 : 0)
  }

  const isAwaited = (item: ChatItem) => streams.has(item)

  return { keyword, items, relateAskId, isSend, isAwaited, sendMessage, repeat, askAgain, changeUser }
}
