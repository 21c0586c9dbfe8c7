/** Buying as a group: what it saves, and the record of such an order. */
import { readGroupTerms, savingOf } from '@/api/prices'
import { configs } from '../../content/configs'
import type { Db } from '../../database/connection'
import { refuse } from '../../http/answer'
import { priceOf } from './products'
import type { Order, OrderLine, ProductKind } from './tables'
import { groupOrders } from './tables'

const SOLD_TO_GROUPS: ProductKind[] = ['bank', 'paper', 'course', 'material']

const { discount, groupCount } = readGroupTerms(configs.jfc_group_config)

/** It takes the place of every other saving. */
export function groupSaving(lines: OrderLine[], couponId: number | null) {
  if (!lines.every(({ kind }) => SOLD_TO_GROUPS.includes(kind))) refuse('GROUP_ERROR', '该商品不支持拼团')
  if (couponId !== null) refuse('COUPON_ERROR', '拼团不支持使用优惠券')
  return savingOf(priceOf(lines), discount)
}

export function beginGroup({ orderId, uid }: Order, db: Db) {
  db.insert(groupOrders).values({ orderId, uid, headOrderId: orderId, groupCount }).run()
}
