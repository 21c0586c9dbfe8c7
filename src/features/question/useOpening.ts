import { reactive } from 'vue'
import type { Envelope } from '@/api/endpoint'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'

/**
 * "notpow": the user lacks the right; "lock": the account must be unlocked first; "login": nobody is logged in;
 * "gone": the service has no such paper or test; "nodata": there are no questions.
 */
type LoadState = 'load' | 'success' | 'fail' | 'notpow' | 'lock' | 'login' | 'gone' | 'nodata'

const REFUSALS: Record<string, LoadState> = { PERMISSION_ERROR: 'notpow', lock: 'lock', NOT_LOGIN: 'login', NOT_FOUND: 'gone' }

/**
 * How a page of questions gets them: on every show until it has, such as after a purchase.
 * `open` takes what the service sent, and answers whether there is any question in it.
 */
export function useOpening<Model>(ask: () => Promise<Envelope<Model>>, open: (model: Model) => Promise<boolean> | boolean) {
  const opening = reactive({ state: 'load' as LoadState, message: '', load })
  let isUnderWay = false

  async function outcome(): Promise<LoadState> {
    const { resultCode, resultMsg, model } = await ask()
    opening.message = resultMsg
    if (resultCode !== 'SUCCESS') return REFUSALS[resultCode] ?? 'fail'
    return model && await open(model) ? 'success' : 'nodata'
  }

  async function load() {
    if (isUnderWay || opening.state === 'success') return

    isUnderWay = true
    opening.state = 'load'
    opening.state = await outcome().finally(() => isUnderWay = false)
  }

  // who comes back from the login without one would be sent there again, and could never leave
  onShow(() => (opening.state === 'load' || $cache.isLoginSync()) && load())

  return opening
}

export type Opening = ReturnType<typeof useOpening>
