import type { Ref } from 'vue'
import { ref, watch } from 'vue'
import { $cache } from '@/utils/cache/userCache'
import { deepClone } from '@/utils/comm/core/merge'

const KEY = 'Comm.UNSENT_TEXTS'

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

/**
 * What the user has typed and not sent. The phone keeps it for them under its name, through a page that was left and an
 * app that ended, until it is `empty` again: whoever has sent it sets it back.
 */
export function useDraft<Value>(name: () => string, empty: Value) {
  let userId = 0
  const owner = () => ({ suffix: userId = $cache.getUserId() || userId }) // also after their login has expired
  const readAll = () => $cache.getStorageSync<Record<string, Value>>(KEY, owner()) || {}
  const draft = ref() as Ref<Value>

  watch(name, () => draft.value = readAll()[name()] ?? deepClone(empty), { immediate: true, flush: 'sync' })

  // at once, since a page may leave as soon as it has sent
  watch(draft, (value) => {
    const drafts = { ...readAll(), [name()]: value }
    if (isSame(value, empty)) delete drafts[name()]
    $cache.setStorageSync(KEY, drafts, owner())
  }, { deep: true, flush: 'sync' })

  return draft
}
