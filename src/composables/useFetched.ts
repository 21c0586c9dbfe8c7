import { onScopeDispose, ref, shallowRef } from 'vue'
import { latestOnly } from './latestOnly'

/** How far a record is, in the words of `uniTip`. */
export type FetchStatus = 'load' | 'fail' | ''

/**
 * One record from the service, where `null` is a request that failed and `undefined` a service that has none. What came
 * last stays on the screen while it is asked for again, and after a failure; a reply that a later `load` has overtaken
 * is dropped.
 */
export function useFetched<Model, Args extends unknown[]>(fetch: (...args: Args) => Promise<Model | null>) {
  const model = shallowRef<Model>()
  const status = ref<FetchStatus>('load')
  const asking = latestOnly()

  /** True when the service has answered, and this answer is the one that counts. */
  async function load(...args: Args): Promise<boolean> {
    const isOvertaken = asking.begin()
    status.value = 'load'
    const reply = await fetch(...args)
    if (isOvertaken()) return false

    status.value = reply === null ? 'fail' : ''
    if (reply !== null) model.value = reply
    return reply !== null
  }

  /** Forgets the record and the one on its way, such as when they are another subject's. */
  function clear() {
    asking.drop()
    model.value = undefined
    status.value = ''
  }

  // the status stays, so that for who still waits the page's end is like a later `load`
  onScopeDispose(() => {
    asking.drop()
    model.value = undefined
  }, true)

  return { model, status, load, clear }
}
