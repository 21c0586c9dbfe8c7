/** What a page's dialog is asked to show. */
export interface DialogQuestion {
  title?: string
  content: string
  /** "确定" and "取消", unless the question has words of its own. */
  confirmText?: string
  cancelText?: string
  /** A mark that closes the dialog without an answer. */
  isShowClose?: boolean
  /** Which card explains the purchase, for brands that have such cards. */
  payTipType?: string
  /** Lets the user choose whether open questions go to the wrong-question set. */
  isNeedErrorSetTip?: boolean
}

export type DialogAnswer = 'confirm' | 'cancel' | 'close'

/** The dialog that a page hosts; services ask through it. */
export interface Dialog {
  ask: (question: DialogQuestion) => Promise<DialogAnswer>
}
