import { computed } from 'vue'
import type { Envelope } from '@/api/endpoint'
import type { FetchStatus } from './useFetched'
import { useFetched } from './useFetched'

/** Why the service keeps a record to itself. */
export type Refusal = { kind: 'needsLogin' } | { kind: 'gone', message: string }

/** The reply says nothing about the record, as against the service's word that there is none. */
export const isUnanswered = ({ resultCode }: Envelope) => resultCode === 'fails' || resultCode === 'NOT_LOGIN'

function refusalIn({ resultCode, resultMsg, model }: Envelope): Refusal | undefined {
  if (resultCode === 'NOT_LOGIN') return { kind: 'needsLogin' }
  if (resultCode === 'SUCCESS' && (model || model === 0)) return undefined

  const hasWords = resultCode !== 'SUCCESS' && resultCode !== 'PARAM_ERROR'
  return { kind: 'gone', message: (hasWords && resultMsg) || '内容不存在或已下架' }
}

/**
 * The record that a page is about. Like `useFetched`, but it tells a refusal from a lost connection:
 * both end in the status "fail", and `LoadState` finds the words for each.
 */
export function useRecord<Model, Args extends unknown[]>(ask: (...args: Args) => Promise<Envelope<Model>>) {
  const { model: reply, status: replyStatus, load: loadReply, clear } = useFetched(async (...args: Args) => {
    const envelope = await ask(...args)
    return envelope.resultCode === 'fails' ? null : envelope
  })

  const refusal = computed(() => reply.value && !replyStatus.value ? refusalIn(reply.value) : undefined)
  const model = computed(() => reply.value?.resultCode === 'SUCCESS' ? reply.value.model ?? undefined : undefined)
  const status = computed((): FetchStatus => refusal.value ? 'fail' : replyStatus.value)

  /** True when the record came and is the one that counts. */
  const load = async (...args: Args) => await loadReply(...args) && !refusal.value

  return { model, status, refusal, load, clear }
}
