import { Ask, Course, Exam, Lunwen } from '@/api'
import type { Endpoint, Fields } from '@/api/endpoint'
import type { CreatedOrder, OrderStatus } from '@/api/orders'

/** The endpoint that creates orders of one kind, and the endpoint that says whether they are paid. */
export interface OrderKind {
  orderUrl: Endpoint<Fields, CreatedOrder>
  checkUrl: Endpoint<Fields, OrderStatus>
  /** "EXAM": the check expects the id of the order in the field `orderNo`, not in `orderId`. */
  payScene?: 'EXAM'
}

export const ORDER_KINDS = {
  card: { orderUrl: Ask.SUBMIT, checkUrl: Ask.STATUS },
  /** Also for papers, e-books, packages, and products that are bought together. */
  bank: { orderUrl: Exam.VIP_PAY, checkUrl: Exam.GET_VIP_ORDER, payScene: 'EXAM' },
  unpaidBank: { orderUrl: Exam.CONTINUE_PAY, checkUrl: Exam.GET_VIP_ORDER, payScene: 'EXAM' },
  course: { orderUrl: Course.CREATE, checkUrl: Course.INFO },
  unpaidCourse: { orderUrl: Course.CONTINUE_PAY, checkUrl: Course.INFO },
  thesis: { orderUrl: Lunwen.SUB_ORDER, checkUrl: Lunwen.GET_ORDER_STATUS },
} satisfies Record<string, OrderKind>
