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

/** The push service may take a moment to register the phone. */
async function keepClientId() {
  if ($cache.getStorageSync('Comm.PUSH_CLIENT_ID')) return

  const info = await push.clientInfo().catch(() => null)
  if (info?.clientid) return $cache.setStorageSync('Comm.PUSH_CLIENT_ID', info.clientid)
  if (!info || retriesLeft === 0) return

  retriesLeft -= 1
  setTimeout(keepClientId, RETRY_AFTER)
}

/** A payload is a record or its JSON text, which some senders encode for an address. */
function readPayload(payload: unknown): Payload | null {
  if (typeof payload !== 'string') return payload as Payload | null

  for (const text of [payload, decodeText(payload)]) {
    try {
      return JSON.parse(text)
    } catch { /* the next form */ }
  }
  return null
}

/** Of several taps in a row, the last one counts. */
function openTarget({ payload }: PushMessage) {
  setBadge(0)
  const target = readPayload(payload)?.pageUrl || route.getExamHome()
  clearTimeout(opening)
  opening = window.setTimeout(() => route.toUrl(target.startsWith('/') ? target : `/${target}`), OPEN_AFTER)
}

/** A message that comes while the app runs is shown by the app itself, unless iOS has shown it. */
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

/** Notifications of the push service. */
export const pushHelper = {
  initPush() {
    setBadge(0)
    void keepClientId()
    push.on('click', openTarget)
    push.on('receive', showMessage)
  },
}
