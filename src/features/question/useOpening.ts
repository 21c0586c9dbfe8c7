import { reactive } from 'vue'
import type { Envelope } from '@/api/endpoint'
import { onShow, usePage } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'

/**
 * "notpow": the user has no right to the questions. "lock": the account must be unlocked first. "login": the user is not logged in.
 * "gone": the paper or test does not exist. "nodata": there are no questions.
 */
type LoadState = 'load' | 'success' | 'fail' | 'notpow' | 'lock' | 'login' | 'gone' | 'nodata'

const REFUSALS: Record<string, LoadState> = { PERMISSION_ERROR: 'notpow', lock: 'lock', NOT_LOGIN: 'login', NOT_FOUND: 'gone' }

/**
 * Loads the questions of a page. Tries again each time the page shows, such as after a purchase, until there are questions.
 * `open` receives the service's model, and returns whether it contains any questions.
 */
export function useOpening<Model>(ask: () => Promise<Envelope<Model>>, open: (model: Model) => Promise<boolean> | boolean) {
  const page = usePage()
  const opening = reactive({ state: 'load' as LoadState, message: '', load })
  let isUnderWay = false

  async function outcome(): Promise<LoadState> {
    const { resultCode, resultMsg, model } = await ask()
    if (page.hasEnded) return 'load' // the user may already be answering another test, which `open` would disturb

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

  // users who return from the login page without a login would be sent there again, and could never leave
  onShow(() => (opening.state === 'load' || $cache.isLoginSync()) && load())

  return opening
}

export type Opening = ReturnType<typeof useOpening>
