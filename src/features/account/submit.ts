import type { Endpoint, Envelope } from '@/api/endpoint'
import { hideLoading, showLoading } from '@/shell/notice'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

interface Texts {
  /** What the user reads until the reply is there; the empty text shows nothing. */
  loading?: string
  /** For a refusal that gives no reason. */
  failure?: string
}

/** Sends a form. The reply of a success; null once the user has been told of anything else. */
export async function submit<Ask, Reply>(
  endpoint: Endpoint<Ask, Reply>,
  ask: Parameters<typeof $req.post<Ask, Reply>>[1],
  { loading = '请稍等', failure = '系统繁忙' }: Texts = {},
): Promise<Envelope<Reply> | null> {
  if (loading) showLoading({ title: loading, mask: true })
  const reply = await $req.post(endpoint, ask)
  if (loading) hideLoading()
  if (reply.resultCode === 'SUCCESS') return reply

  layer.info(reply.resultMsg || failure)
  return null
}

/** For a small change in a list: nothing shows while it is under way. */
export const QUIETLY = { loading: '', failure: '系统错误，请重试' }

/** Whether a change was made. If not, the user is asked to try again, whatever the reason. */
export function isDone({ resultCode }: Envelope) {
  if (resultCode !== 'SUCCESS') layer.info('操作失败，请重试')
  return resultCode === 'SUCCESS'
}
