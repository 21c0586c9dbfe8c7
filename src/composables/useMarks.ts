import { computed, reactive } from 'vue'

/** The rows of a list that the user has ticked. Only rows that are still listed count. */
export function useMarks(rows: () => { id: number }[]) {
  const marked = reactive(new Set<number>())
  const ids = computed(() => rows().map(({ id }) => id).filter(id => marked.has(id)))
  const isAll = computed(() => ids.value.length > 0 && ids.value.length === rows().length)

  return reactive({
    ids,
    isAll,
    has: (id: number) => marked.has(id),
    toggle: (id: number) => marked.delete(id) || marked.add(id),
    clear: () => marked.clear(),
    toggleAll: () => isAll.value ? marked.clear() : rows().forEach(({ id }) => marked.add(id)),
  })
}

export type Marks = ReturnType<typeof useMarks>
