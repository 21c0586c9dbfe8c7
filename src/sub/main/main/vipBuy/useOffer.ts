/*
 * Turns the query of the page into a basket that is ready to order. The query becomes a `Wish`,
 * which `load` completes with the invitation of a friend, if there is one, before it fetches the
 * offers. The chosen offer, the added areas and the basket are computed from the loaded model, so
 * a new choice or address updates them without another request.
 */
import { computed, ref } from 'vue'
import { useFetched } from '@/composables/useFetched'
import { shopBrand } from '@/config/shopBrand'
import { withOrderData } from '@/features/purchase/baskets'
import { placeFields, studiedClassIds } from '@/features/purchase/buyerClass'
import { fetchConfig } from '@/features/purchase/configs'
import { readGroupTerms } from '@/features/purchase/pricing'
import type { Query } from '@/shell/address'
import { usePage } from '@/shell/page'
import type { Wish } from './fetchOffers'
import { fetchOffers } from './fetchOffers'
import { fetchInvitation } from './invitedGroup'
import { offerBasket } from './offerBasket'
import type { Offer } from './offers'

/** The key of an offer. The id alone is not enough, because a paper, a course and an area can have the same id. */
export const keyOf = ({ areaType, id }: Offer) => `${areaType}${id}`

/** The offers that the page's address asks for, the chosen offer, and its basket. */
export function useOffer(query: Query) {
  const page = usePage()
  const isGroup = !!Number.parseInt(query.group ?? '') || !!query.orderNo
  // Missing or non-numeric ids become 0, which stands for "not given". In `addedIds` zeros and
  // duplicates are dropped: "5,5,x" gives [5].
  const wish: Wish = {
    orderType: query.orderType,
    mainId: Number(query.mainId) || 0,
    tclassId: Number(query.tclassId) || 0,
    addedIds: [...new Set((query.ids ?? '').split(',').map(Number).filter(Boolean))],
    isSingle: query.singleBuy === '1',
    isGroup,
  }

  const { model, status, load } = useFetched(async () => {
    const invitation = query.orderNo ? await fetchInvitation(query.orderNo, page.isTop) : undefined
    // A failed lookup gives null, as `fetchOffers` does for a missing reply. An invitation of the
    // kind "none" gives undefined, and no offers are fetched.
    if (invitation && invitation.kind !== 'open') return invitation.kind === 'failed' ? null : undefined

    // The wish of the invitation is spread last, so its product replaces the one in the address.
    const [offers, groupConfig] = await Promise.all([fetchOffers({ ...wish, ...invitation?.wish }), isGroup ? fetchConfig('jfc_group_config') : ''])
    return offers && { ...offers, group: isGroup ? readGroupTerms(groupConfig) : undefined, groupId: invitation?.groupId }
  })

  const offers = computed(() => model.value?.offers ?? [])
  const chosenKey = ref('')
  // The first offer applies until the user chooses, and again if a reload no longer contains the
  // chosen key.
  const offer = computed(() => offers.value.find(one => keyOf(one) === chosenKey.value) ?? model.value?.first)
  // The basket joins the added areas with the chosen offer, so an area that is both must be
  // removed here or it would be ordered twice.
  const added = computed(() => model.value?.added.filter(({ id }) => id !== offer.value?.id) ?? [])

  const addressId = ref<number>()
  // The address goes into the order only while a printed book is chosen, but `addressId` keeps it
  // when the user switches offers.
  const userAddressId = computed(() => offer.value?.paperMaterial ? addressId.value : undefined)

  const coupons = wish.isSingle ? 'none' : shopBrand.hasPackageCoupons ? 'all' : 'notPackages'
  const basket = computed(() => offer.value && withOrderData(
    offerBasket({ offer: offer.value, added: added.value, group: model.value!.group, coupons, classIds: studiedClassIds() }),
    { tclassId: wish.tclassId, groupId: model.value!.groupId, userAddressId: userAddressId.value, ...shopBrand.offersTellRegion && placeFields() },
  ))

  return { status, load, offers, offer, choose: (one: Offer) => void (chosenKey.value = keyOf(one)), added, addressId, isGroup, basket }
}
