/** Tells other areas about changes to orders and groups, in the same transaction. */
import type { Db } from '../../database/connection'
import type { Group, Order } from './tables'

type OrderListener = (order: Order, db: Db) => void
type GroupListener = (group: Group, db: Db) => void

const orderListeners: OrderListener[] = []
const groupListeners: GroupListener[] = []

/** Calls the listener when an order has been paid or refunded. The order's status says which. */
export const onOrder = (listener: OrderListener) => orderListeners.push(listener)

export const onGroupEnd = (listener: GroupListener) => groupListeners.push(listener)

export const tellOfOrder: OrderListener = (order, db) => orderListeners.forEach(listener => listener(order, db))

export const tellOfGroupEnd: GroupListener = (group, db) => groupListeners.forEach(listener => listener(group, db))
