import { computed, ref, watch } from 'vue'
import type { Endpoint } from '@/api/endpoint'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { submit } from './submit'

interface Options {
  /** Shown until the reply arrives. If it is empty, nothing is shown. */
  loading?: string
  success?: string
}

const WAIT = 60
/** Time in ms for which a code is valid. */
const CODE_LASTS = 5 * 60_000

/**
 * Requests SMS codes, one at a time. After a success, the user has to wait 60 seconds for the next one. Pages check their
 * fields before they call `send`, because their messages should also show during this time.
 */
export function useSmsCode<Ask>(
  endpoint: Endpoint<Ask, unknown>,
  { loading = '请稍等', success = '短信发送成功' }: Options = {},
) {
  /** Whether a code has been sent. The phone may close the app while the user reads the message, so the last code still counts afterwards. */
  const isSent = ref(Date.now() - Number($cache.getStorageSync('Comm.SMS_CODE_TIME')) < CODE_LASTS)
  const secondsLeft = ref(0)
  const label = computed(() => secondsLeft.value > 0 ? `重新发送 ${secondsLeft.value}s` : '获取验证码')
  let isAsking = false

  /** When the next code can be requested, in ms since 1970. The clock also runs while the user reads the message in another app. */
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

  /** The next code can then be requested at once. */
  function reset() {
    waitsUntil.value = 0
  }

  /** "waiting": no code was requested, because another request is running or the user has to wait. */
  async function send(ask: Parameters<typeof submit<Ask, unknown>>[1]): Promise<'sent' | 'refused' | 'waiting'> {
    if (isAsking || secondsLeft.value > 0) return 'waiting'

    isAsking = true
    const reply = await submit(endpoint, ask, { loading })
    isAsking = false
    if (!reply) return 'refused'

    isSent.value = true
    $cache.setStorageSync('Comm.SMS_CODE_TIME', Date.now())
    waitsUntil.value = Date.now() + WAIT * 1000
    layer.info(success)
    return 'sent'
  }

  return { secondsLeft, label, isSent, send, reset }
}

/** For pages that pass one countdown to several components. */
export type SmsCode<Ask> = ReturnType<typeof useSmsCode<Ask>>
