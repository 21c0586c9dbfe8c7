import { onScopeDispose } from 'vue'
import type { Endpoint, Envelope, Fields } from '@/api/endpoint'
import type { Brand } from '@/config/brand'
import { brand } from '@/config/brand'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

/** Returns the model of the reply, or a `Refusal`. */
type Reply = (ask: Fields & string) => unknown

const toEnvelope = (reply: unknown): Envelope =>
  ({ resultCode: 'SUCCESS', resultMsg: '', ...reply instanceof Refusal ? reply : { model: reply } })

export class Refusal {
  constructor(readonly resultCode: string, readonly resultMsg: string) {}
}

/** Answers these endpoints in place of the service while the page is open. All other requests still reach the service. */
export function useReplies(replies: [Endpoint<unknown>, Reply][]) {
  const { post } = $req
  const byPath = new Map<string, Reply>(replies)
  $req.post = async (path, ask) => {
    const reply = byPath.get(path)
    return reply ? toEnvelope(reply(ask as Fields & string)) as never : post(path, ask)
  }
  onScopeDispose(() => $req.post = post)
}

/** Gives the app features of another brand while the page is open. */
export function useBrand(features: Partial<Brand>) {
  const own = { ...brand }
  Object.assign(brand, features)
  onScopeDispose(() => Object.assign(brand, own))
}

/** Logs a user in while the page is open. */
export function useLogin() {
  $cache.setUserInfo({ userId: 1, userName: 'lixiaolei', token: 'gallery' })
  onScopeDispose($cache.loginOut)
}
