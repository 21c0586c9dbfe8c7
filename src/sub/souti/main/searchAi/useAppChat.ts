import { computed, ref } from 'vue'
import { useDialog } from '@/composables/useDialog'
import { useDraft } from '@/composables/useDraft'
import { base64Format } from '@/features/ai/answerStream'
import type { ChatItem } from '@/features/ai/chat'
import { readHistory, REMINDER, withItem } from '@/features/ai/chat'
import type { ChatHost } from '@/features/ai/useChat'
import { useChat } from '@/features/ai/useChat'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

/** Counts the stored answers, also answers for chat pages that are already closed. `history` reads the storage again when it changes. */
const timesKept = ref(0)

const currentUser = () => $cache.isLoginSync() ? $cache.getUserInfo()?.userId : undefined

/**
 * The chat of the user who was logged in last, with the stored history. An answer that was paid for is written to its end,
 * even if the user leaves the page.
 */
export function useAppChat(screen: Pick<ChatHost, 'follow' | 'onSent'>) {
  const dialog = useDialog()
  const userId = ref<number>()

  const storedHistory = () => userId.value ? readHistory($cache.getStorageSync('User.CHAT_HISTORY', { suffix: userId.value })) : []

  /** Stores the item at once, because a browser that closes does not unload its pages. */
  function keep(item: ChatItem) {
    if (!userId.value) return

    $cache.setStorageSync('User.CHAT_HISTORY', withItem(storedHistory(), item), { suffix: userId.value })
    timesKept.value++
  }

  async function mayRepeat() {
    if (!currentUser() || $cache.getStorageSync('User.CHAT_REPEAT', { suffix: userId.value })) return true

    const answer = await dialog.ask({ ...REMINDER, isShowClose: true })
    if (answer === 'cancel') $cache.setStorageSync('User.CHAT_REPEAT', 1, { suffix: userId.value })
    return answer !== 'close'
  }

  const chat = useChat({
    ...screen,
    keyword: useDraft(() => 'aiQuestion', ''),
    openStream: question => $req.streamRequest({ ...question, title: encodeURIComponent(question.title) }),
    format: base64Format,
    shortest: 6,
    tell: layer.info,
    mayRepeat,
    keep,
    onLoginRefused: () => currentUser() === userId.value && $cache.loginOut(), // another user who has logged in since then stays logged in
  })

  /** The questions and answers from before this visit. */
  const history = computed(() => {
    void timesKept.value
    return storedHistory().filter(({ seatId }) => !chat.items.value.some(item => item.seatId === seatId))
  })

  onShow(() => {
    const user = currentUser()
    if (!user) return

    if (user !== userId.value) {
      chat.changeUser(!!userId.value)
      userId.value = user
      if (history.value.length > 0) screen.follow()
    }
    chat.askAgain()
  })

  return { ...chat, history }
}
