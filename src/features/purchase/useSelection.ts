import { computed, proxyRefs, shallowRef } from 'vue'
import { layer } from '@/utils/comm/core/layer'

interface Choosable {
  id: number
}

interface Options<Item> {
  /** The items that the page always shows, the main one first. */
  drawn: () => Item[]
  /** The items in the picker. */
  rows: () => Item[]
  /** The items that are ticked until the user chooses. By default this is only the main item. */
  first?: () => Item[]
  /** Whether the user cannot change the choice of this item. */
  isFixed?: (item: Item) => boolean
  /** Shown if the user unticks the last item on the page, or confirms an empty choice in the picker. */
  words: { keepOne: string, chooseOne: string }
}

const isIn = (items: Choosable[], { id }: Choosable) => items.some(item => item.id === id)

/**
 * Several items that are bought together, in the order in which they were ticked. A tap on the page applies at once. A tap in
 * the picker changes a draft, which applies when the user confirms it.
 */
export function useSelection<Item extends Choosable>({ drawn, rows, first, isFixed = () => false, words }: Options<Item>) {
  const chosen = shallowRef<Item[]>()
  const draft = shallowRef<Item[]>([])
  const isPicking = shallowRef(false)

  /** Items are taken from the latest lists, because their prices may have changed. */
  const bought = computed(() => {
    const known = [...drawn(), ...rows()]
    return chosen.value?.map(item => known.find(({ id }) => id === item.id) ?? item) ?? first?.() ?? drawn().slice(0, 1)
  })

  /** The list after all these items have been ticked, or all unticked. Fixed items don't change. */
  function ticked(list: Item[], items: Item[], isOn: boolean) {
    const free = items.filter(item => !isFixed(item))
    return isOn ? [...list, ...free.filter(item => !isIn(list, item))] : list.filter(item => !isIn(free, item))
  }

  const holdsAll = (list: Item[], items: Item[]) => items.every(item => isFixed(item) || isIn(list, item))

  /** Also has the bought items that are otherwise only in the picker. */
  const onPage = computed(() => [...drawn(), ...bought.value.filter(item => !isIn(drawn(), item))])

  const hasAllDrawn = computed(() => holdsAll(bought.value, drawn()))
  const hasAllRows = computed(() => holdsAll(draft.value, rows()))

  function toggle(item: Item) {
    const next = ticked(bought.value, [item], !isIn(bought.value, item))
    if (next.length > 0) chosen.value = next
    else layer.info(words.keepOne)
  }

  /** If nothing would be left, the main item stays. */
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
