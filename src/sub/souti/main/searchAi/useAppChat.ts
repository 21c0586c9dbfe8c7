import { shallowRef } from 'vue'
import { useDialog } from '@/composables/useDialog'
import { base64Format } from '@/features/ai/answerStream'
import type { ChatItem } from '@/features/ai/chat'
import { isRefused, readHistory, REMINDER, withItem } from '@/features/ai/chat'
import type { ChatHost } from '@/features/ai/useChat'
import { useChat } from '@/features/ai/useChat'
import { onHide, onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

/** The chat of whoever was logged in at the last show, with their history. */
export function useAppChat(screen: Pick<ChatHost, 'follow' | 'onSent'>) {
  const dialog = useDialog()
  const history = shallowRef<ChatItem[]>([])
  let userId: number | undefined

  const storedHistory = () => userId ? readHistory($cache.getStorageSync('User.CHAT_HISTORY', { suffix: userId })) : []

  /** At once, since a browser closes without unloading its pages. */
  function keep(item: ChatItem) {
    if (userId) $cache.setStorageSync('User.CHAT_HISTORY', withItem(storedHistory(), item), { suffix: userId })
  }

  async function mayRepeat() {
    if (!userId || $cache.getStorageSync('User.CHAT_REPEAT', { suffix: userId })) return true

    const answer = await dialog.ask({ ...REMINDER, isShowClose: true })
    if (answer === 'cancel') $cache.setStorageSync('User.CHAT_REPEAT', 1, { suffix: userId })
    return answer !== 'close'
  }

  const chat = useChat({
    ...screen,
    openStream: question => $req.streamRequest({ ...question, title: encodeURIComponent(question.title) }),
    format: base64Format,
    shortest: 6,
    tell: layer.info,
    mayRepeat,
    keep,
    onLoginRefused: $cache.loginOut,
  })

  /** Nobody sees what another user has been answered. A refused question stays: it is why somebody has logged in. */
  function changeUser(next?: number) {
    userId = next
    chat.items.value = chat.items.value.filter(isRefused)
    history.value = storedHistory()
    if (history.value.length > 0) screen.follow()
  }

  onShow(() => {
    const now = $cache.isLoginSync() ? $cache.getUserInfo()?.userId : undefined
    if (now !== userId) changeUser(now)

    const refused = chat.items.value.filter(isRefused)
    const waiting = refused.find(({ status }) => status === 'nologin') ?? refused.at(0)
    if (userId && waiting) chat.sendMessage(waiting.title)
  })
  onHide(chat.closeMessage)

  return { ...chat, history }
}
