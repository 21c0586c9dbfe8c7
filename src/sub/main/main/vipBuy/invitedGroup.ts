import { Exam } from '@/api'
import { Pages } from '@/config/pages'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import type { Wish } from './fetchOffers'

type Invitation =
  | { kind: 'open', groupId: string, wish: Partial<Wish> }
  | { kind: 'none' | 'failed' }

/** The group that a friend's card invites to. Only the product of this group is offered. If the group has ended, its result opens. */
export async function fetchInvitation(orderNo: string, isOnTop: () => boolean): Promise<Invitation> {
  const { resultCode, model } = await $req.post(Exam.GET_ORDER_GROUP_DETAIL, { orderNo })
  if (!model?.orderData) return { kind: resultCode === 'ORDER_ERROR' ? 'none' : 'failed' }

  const { groupId, groupStatus } = model.orderData
  if (groupStatus === 'NORMAL') return { kind: 'open', groupId, wish: { ...model.product, isSingle: true } }

  if (isOnTop()) route.replacePage(Pages.GROUP_RESULT, { orderNo })
  return { kind: 'none' }
}
