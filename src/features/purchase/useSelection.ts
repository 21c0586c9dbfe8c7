import { computed, proxyRefs, shallowRef } from 'vue'
import { layer } from '@/utils/comm/core/layer'

interface Choosable {
  id: number
}

interface Options<Item> {
  /** Those that stand on the page whether they are bought or not, the main one first. */
  drawn: () => Item[]
  /** Those in the picker. */
  rows: () => Item[]
  /** No tap changes whether such a one is bought. */
  isFixed?: (item: Item) => boolean
  /** For who unticks the last one on the page, and for who confirms an empty choice in the picker. */
  words: { keepOne: string, chooseOne: string }
}

const isIn = (items: Choosable[], { id }: Choosable) => items.some(item => item.id === id)

/**
 * Several items that are bought together, in the order in which they were ticked. A tap on the page counts at once;
 * in the picker it changes a draft, which counts once it is confirmed.
 */
export function useSelection<Item extends Choosable>({ drawn, rows, isFixed = () => false, words }: Options<Item>) {
  const chosen = shallowRef<Item[]>()
  const draft = shallowRef<Item[]>([])
  const isPicking = shallowRef(false)

  /** The main one until the user chooses; each as it came last, since a price may have changed. */
  const bought = computed(() => {
    const known = [...drawn(), ...rows()]
    return chosen.value?.map(item => known.find(({ id }) => id === item.id) ?? item) ?? drawn().slice(0, 1)
  })

  /** The list after these items have all been ticked, or all unticked. */
  function ticked(list: Item[], items: Item[], isOn: boolean) {
    const free = items.filter(item => !isFixed(item))
    return isOn ? [...list, ...free.filter(item => !isIn(list, item))] : list.filter(item => !isIn(free, item))
  }

  const holdsAll = (list: Item[], items: Item[]) => items.every(item => isFixed(item) || isIn(list, item))

  /** What is bought is always in sight, also what only the picker has. */
  const onPage = computed(() => [...drawn(), ...bought.value.filter(item => !isIn(drawn(), item))])

  const hasAllDrawn = computed(() => holdsAll(bought.value, drawn()))
  const hasAllRows = computed(() => holdsAll(draft.value, rows()))

  function toggle(item: Item) {
    const next = ticked(bought.value, [item], !isIn(bought.value, item))
    if (next.length > 0) chosen.value = next
    else layer.info(words.keepOne)
  }

  /** Where nothing would be left, the main one stays. */
  function toggleDrawn() {
    const next = ticked(bought.value, drawn(), !hasAllDrawn.value)
    chosen.value = next.length > 0 ? next : drawn().slice(0, 1)
  }

  function openPicker() {
    draft.value = bought.value
    isPicking.value = true
  }

  function confirm() {
    if (draft.value.length === 0) return layer.info(words.chooseOne)

    chosen.value = draft.value
    isPicking.value = false
  }

  return proxyRefs({
    onPage,
    rows: computed(rows),
    bought,
    draft,
    isPicking,
    hasAllDrawn,
    hasAllRows,
    isBought: (item: Item) => isIn(bought.value, item),
    isDrafted: (item: Item) => isIn(draft.value, item),
    toggle,
    toggleDrawn,
    openPicker,
    closePicker: () => void (isPicking.value = false),
    toggleRow: (item: Item) => void (draft.value = ticked(draft.value, [item], !isIn(draft.value, item))),
    toggleRows: () => void (draft.value = ticked(draft.value, rows(), !hasAllRows.value)),
    confirm,
  })
}

export type Selection<Item extends Choosable> = ReturnType<typeof useSelection<Item>>

export function mainFirst<Item extends Choosable>(items: Item[], main?: Item): Item[] {
  return main ? [main, ...items.filter(({ id }) => id !== main.id)] : items
}
