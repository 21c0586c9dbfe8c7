import type { Endpoint, Envelope } from '@/api/endpoint'
import { layer } from '@/utils/comm/core/layer'
import { $req, whileLoading } from '@/utils/comm/core/request'

interface Texts {
  /** Shown until the reply arrives. If it is empty, nothing is shown. */
  loading?: string
  /** Shown if the service gives no reason for a refusal. */
  failure?: string
}

/** Sends a form. Returns the reply if it is a success. Otherwise tells the user the reason, and returns null. */
export async function submit<Ask, Reply>(
  endpoint: Endpoint<Ask, Reply>,
  ask: Parameters<typeof $req.post<Ask, Reply>>[1],
  { loading = '请稍等', failure = '系统繁忙' }: Texts = {},
): Promise<Envelope<Reply> | null> {
  const request = $req.post(endpoint, ask)
  const reply = await (loading ? whileLoading(request, loading) : request)
  if (reply.resultCode === 'SUCCESS') return reply

  layer.info(reply.resultMsg || failure)
  return null
}

/** For small changes in a list, which show no loading notice. */
export const QUIETLY = { loading: '', failure: '系统错误，请重试' }

/** Returns whether a change was made. If not, asks the user to try again. */
export function isDone({ resultCode }: Envelope) {
  if (resultCode !== 'SUCCESS') layer.info('操作失败，请重试')
  return resultCode === 'SUCCESS'
}
