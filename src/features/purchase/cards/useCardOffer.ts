/*
 * Loads the cards for sale and turns the chosen one into a basket for the checkout. The question
 * is read once, on setup; it goes into both the order and the stored visit.
 */
import { computed, reactive, ref } from 'vue'
import { Ask } from '@/api'
import { useFetched } from '@/composables/useFetched'
import { usePage } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import type { Basket } from '../baskets'
import { ORDER_KINDS } from '../orderKinds'
import { cardLabel } from './cardTerms'
import { countVisit } from './cardVisits'

/** The search cards on sale, and the chosen card, at first the first one. Counts the visit. */
export function useCardOffer() {
  const { query } = usePage()
  // A missing, zero or non-numeric id in the address falls back to the last question in the cache.
  const question = {
    centerAskId: Number(query.centerAskId) || $cache.getStorageSync<number>('Ask.LAST_ASKID'),
    siteAskId: query.siteAskId ?? '',
  }

  const { model, status, load } = useFetched(() => $req.getData(Ask.PRODUCT, { productType: 'MEMBER', group: 17 }))
  const cards = computed(() => model.value ?? [])
  const chosenId = ref<number>()
  // An id that is not in the list also gives the first card; an empty list gives no card and thus
  // no basket.
  const card = computed(() => cards.value.find(({ id }) => id === chosenId.value) ?? cards.value.at(0))

  // Bills are in fen, and the card's price enters without conversion.
  const basket = computed<Basket | undefined>(() => card.value && {
    lines: [{ name: `${card.value.name} ${cardLabel(card.value)}`, price: card.value.price }],
    couponQuestion: { productAmount: card.value.price, productType: 1, productId: card.value.id, sortType: 1 },
    order: { ...ORDER_KINDS.card, orderData: { ...question, productId: card.value.id } },
  })

  countVisit(question)
  void load()

  // `reactive` unwraps the refs, so callers must not destructure the result, or the values stop
  // updating.
  return reactive({ cards, card, status, load, choose: (id: number) => void (chosenId.value = id), basket })
}

export type CardOffer = ReturnType<typeof useCardOffer>
