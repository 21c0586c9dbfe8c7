import type { Ref } from 'vue'
import { ref, watch } from 'vue'
import { $cache } from '@/utils/cache/userCache'
import { deepClone } from '@/utils/comm/core/merge'
import { useDialog } from './useDialog'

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

/**
 * The same for changes to what the service has already. `open` brings its version; who has left changes behind is asked
 * whether to go on with them, and told when it is a newer one. `end` forgets them: they are saved.
 */
export function useChanges<Value>(name: string, start: Value) {
  const dialog = useDialog()
  const changes = useDraft<{ from: Value, to: Value } | null>(() => name, null)
  const form = ref(start) as Ref<Value>
  let stored: Value | undefined

  async function open(version: Value) {
    const earlier = isSame(changes.value?.to, version) ? null : changes.value // it was saved, and only the reply was lost
    const isDropped = earlier && await dialog.ask({
      content: `有修改还没提交${isSame(earlier.from, version) ? '' : '，而原内容已有更新'}，要继续吗？`,
      confirmText: '继续修改',
      cancelText: '放弃修改',
    }) === 'cancel'
    stored = version
    form.value = deepClone(earlier && !isDropped ? earlier.to : version)
  }

  function end() {
    stored = undefined
    changes.value = null
  }

  watch(form, (to) => {
    if (stored) changes.value = isSame(to, stored) ? null : { from: stored, to }
  }, { deep: true, flush: 'sync' })

  return { form, open, end }
}
