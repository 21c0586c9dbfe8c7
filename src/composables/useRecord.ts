import { computed } from 'vue'
import type { Envelope } from '@/api/endpoint'
import type { FetchStatus } from './useFetched'
import { useFetched } from './useFetched'

/** Why the service does not give a record to the user. */
export type Refusal = { kind: 'needsLogin' } | { kind: 'gone', message: string }

/** Whether the reply says nothing about the record, because the connection or the login was missing. */
export const isUnanswered = ({ resultCode }: Envelope) => resultCode === 'fails' || resultCode === 'NOT_LOGIN'

function refusalIn({ resultCode, resultMsg, model }: Envelope): Refusal | undefined {
  if (resultCode === 'NOT_LOGIN') return { kind: 'needsLogin' }
  if (resultCode === 'SUCCESS' && (model || model === 0)) return undefined

  const hasWords = resultCode !== 'SUCCESS' && resultCode !== 'PARAM_ERROR'
  return { kind: 'gone', message: (hasWords && resultMsg) || '内容不存在或已下架' }
}

/**
 * Loads the record that a page shows. Like `useFetched`, but it also tells a refusal from a lost connection:
 * both end in the status "fail", and `LoadState` shows a text for each.
 */
export function useRecord<Model, Args extends unknown[]>(ask: (...args: Args) => Promise<Envelope<Model>>) {
  const { model: reply, status: replyStatus, load: loadReply, bringUpToDate, clear } = useFetched(async (...args: Args) => {
    const envelope = await ask(...args)
    return envelope.resultCode === 'fails' ? null : envelope
  })

  const refusal = computed(() => reply.value && !replyStatus.value ? refusalIn(reply.value) : undefined)
  const model = computed(() => reply.value?.resultCode === 'SUCCESS' ? reply.value.model ?? undefined : undefined)
  const status = computed((): FetchStatus => refusal.value ? 'fail' : replyStatus.value)

  /** Returns true when the record has arrived and no later `load` has overtaken this one. */
  const load = async (...args: Args) => await loadReply(...args) && !refusal.value

  return { model, status, refusal, load, bringUpToDate, clear }
}
