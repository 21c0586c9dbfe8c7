/** A question that a page's dialog shows. */
export interface DialogQuestion {
  title?: string
  content: string
  /** By default "确定" and "取消". */
  confirmText?: string
  cancelText?: string
  /** Shows a mark that closes the dialog without an answer. */
  isShowClose?: boolean
  /** The type of card that explains the purchase, for brands that have such cards. */
  payTipType?: string
  /** Lets the user choose whether unanswered questions count as wrong ones. */
  isNeedErrorSetTip?: boolean
}

export type DialogAnswer = 'confirm' | 'cancel' | 'close'

/** The dialog of a page. Shared functions use it to ask the user. */
export interface Dialog {
  ask: (question: DialogQuestion) => Promise<DialogAnswer>
}
