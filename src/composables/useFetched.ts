import { onScopeDispose, ref, shallowRef, watch } from 'vue'
import { layer } from '@/utils/comm/core/layer'
import { latestOnly } from './latestOnly'

/** Whether a record is being loaded, has failed to load, or neither. `uniTip` uses the same words. */
export type FetchStatus = 'load' | 'fail' | ''

/**
 * Loads one record from the service. `fetch` returns `null` when the request failed, and `undefined` when there is no such
 * record. The last record stays on the screen while it is loaded again and after a failure. Replies that a later `load` has
 * overtaken are dropped.
 */
export function useFetched<Model, Args extends unknown[]>(fetch: (...args: Args) => Promise<Model | null>) {
  const model = shallowRef<Model>()
  const status = ref<FetchStatus>('load')
  const asking = latestOnly()

  /** Returns true when the service has answered and no later `load` has overtaken this one. */
  async function load(...args: Args): Promise<boolean> {
    const isOvertaken = asking.begin()
    status.value = 'load'
    const reply = await fetch(...args)
    if (isOvertaken()) return false

    status.value = reply === null ? 'fail' : ''
    if (reply !== null) model.value = reply
    return reply !== null
  }

  /** Waits for a load that is under way, or loads again after a failure. If this fails too, tells the user and returns false. */
  async function bringUpToDate(...args: Args): Promise<boolean> {
    if (status.value === 'fail') void load(...args)
    if (status.value === 'load') await new Promise(resolve => watch(status, resolve, { once: true }))
    if (status.value) layer.loadFailed()
    return !status.value
  }

  /** Forgets the record and drops a request under way, for example when the user has changed the subject. */
  function clear() {
    asking.drop()
    model.value = undefined
    status.value = ''
  }

  // the status stays "load", which tells callers that still wait for a reply to do nothing
  onScopeDispose(() => {
    asking.drop()
    model.value = undefined
  }, true)

  return { model, status, load, bringUpToDate, clear }
}
