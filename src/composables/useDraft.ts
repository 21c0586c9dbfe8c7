import type { Ref } from 'vue'
import { ref, watch } from 'vue'
import { $cache } from '@/utils/cache/userCache'
import { deepClone } from '@/utils/comm/core/merge'

const KEY = 'Comm.UNSENT_TEXTS'

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

/**
 * A text or form that the user has not sent yet. The phone stores it for the user under `name`, also when the page is left
 * or the app ends. After sending, the caller sets it back to `empty`.
 */
export function useDraft<Value>(name: () => string, empty: Value) {
  let userId = 0
  const owner = () => ({ suffix: userId = $cache.getUserId() || userId }) // the last user's id stays, also after their login has expired
  const readAll = () => $cache.getStorageSync<Record<string, Value>>(KEY, owner()) || {}
  const draft = ref() as Ref<Value>

  watch(name, () => draft.value = readAll()[name()] ?? deepClone(empty), { immediate: true, flush: 'sync' })

  // stored at once, because a page may be left as soon as it has sent the text
  watch(draft, (value) => {
    const drafts = { ...readAll(), [name()]: value }
    if (isSame(value, empty)) delete drafts[name()]
    $cache.setStorageSync(KEY, drafts, owner())
  }, { deep: true, flush: 'sync' })

  return draft
}
