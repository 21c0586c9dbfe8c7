import { computed, ref, watch } from 'vue'
import type { Endpoint } from '@/api/endpoint'
import { layer } from '@/utils/comm/core/layer'
import { submit } from './submit'

interface Options {
  /** What the user reads until the reply is there; the empty text shows nothing. */
  loading?: string
  success?: string
}

const WAIT = 60

/**
 * Codes by SMS: one request at a time, and the next 60 seconds after a success. A page runs its own checks before it
 * calls `send`, so that their toasts come also while the user has to wait.
 */
export function useSmsCode<Ask>(
  endpoint: Endpoint<Ask, unknown>,
  { loading = '请稍等', success = '短信发送成功' }: Options = {},
) {
  /** A code has been sent, however long ago. */
  const isSent = ref(false)
  const secondsLeft = ref(0)
  const label = computed(() => secondsLeft.value > 0 ? `重新发送 ${secondsLeft.value}s` : '获取验证码')
  let isAsking = false

  /** The user has to wait until then; by the clock, which goes on while they read the message in another app. */
  const waitsUntil = ref(0)
  watch(waitsUntil, (end, _, onCleanup) => {
    secondsLeft.value = end ? WAIT : 0
    if (!end) return

    const timer = setInterval(() => {
      secondsLeft.value = Math.round((end - Date.now()) / 1000)
      if (secondsLeft.value <= 0) reset()
    }, 1000)
    onCleanup(() => clearInterval(timer))
  }, { flush: 'sync' })

  /** The next code may be asked for at once. */
  function reset() {
    waitsUntil.value = 0
  }

  /** "waiting": nothing was asked, since another code is on its way or the user has to wait. */
  async function send(ask: Parameters<typeof submit<Ask, unknown>>[1]): Promise<'sent' | 'refused' | 'waiting'> {
    if (isAsking || secondsLeft.value > 0) return 'waiting'

    isAsking = true
    const reply = await submit(endpoint, ask, { loading })
    isAsking = false
    if (!reply) return 'refused'

    isSent.value = true
    waitsUntil.value = Date.now() + WAIT * 1000
    layer.info(success)
    return 'sent'
  }

  return { label, isSent, send, reset }
}

/** For a page that hands its one count-down to its pieces. */
export type SmsCode<Ask> = ReturnType<typeof useSmsCode<Ask>>
