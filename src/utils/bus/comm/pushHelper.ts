import { decodeText } from '@/shell/address'
import type { PushMessage } from '@/shell/push'
import { push } from '@/shell/push'
import { setBadge } from '@/shell/runtime'
import { $cache } from '@/utils/cache/userCache'
import { route } from '@/utils/comm/core/route'

interface Payload {
  pageUrl?: string
  title?: string
  content?: string
}

const RETRY_AFTER = 1000
const OPEN_AFTER = 1000

let retriesLeft = 5
let opening = 0

/** Stores the phone's id of the push service, which may need a moment to register the phone. */
async function keepClientId() {
  if ($cache.getStorageSync('Comm.PUSH_CLIENT_ID')) return

  const info = await push.clientInfo().catch(() => null)
  if (info?.clientid) return $cache.setStorageSync('Comm.PUSH_CLIENT_ID', info.clientid)
  if (!info || retriesLeft === 0) return

  retriesLeft -= 1
  setTimeout(keepClientId, RETRY_AFTER)
}

/** A payload is a record or its JSON text. Some senders also encode the text like a value in an address. */
function readPayload(payload: unknown): Payload | null {
  if (typeof payload !== 'string') return payload as Payload | null

  for (const text of [payload, decodeText(payload)]) {
    try {
      return JSON.parse(text)
    } catch { /* the next form */ }
  }
  return null
}

/** Opens the page of a tapped notification. After several taps in a row, only the last page opens. */
function openTarget({ payload }: PushMessage) {
  setBadge(0)
  const target = readPayload(payload)?.pageUrl || route.getExamHome()
  clearTimeout(opening)
  opening = window.setTimeout(() => route.toUrl(target.startsWith('/') ? target : `/${target}`), OPEN_AFTER)
}

/** Shows a message that arrives while the app runs, unless iOS has already shown it. */
function showMessage({ title, payload, type, aps }: PushMessage) {
  setBadge(0)
  const content = payload as Payload | undefined
  if (!$cache.getSystemInfo().isIos) {
    if (content?.content) push.createMessage(content.content, payload, { title: content.title || title })
    return
  }
  if (aps || type !== 'receive') return

  const text = content?.content || '您有一条新的消息，请前往查看。'
  push.createMessage(text, payload ? JSON.stringify(payload) : '', { title, cover: true })
}

/** Handles the notifications of the push service. Nothing in the app calls these functions. */
export const pushHelper = {
  initPush() {
    setBadge(0)
    void keepClientId()
    push.on('click', openTarget)
    push.on('receive', showMessage)
  },
}
