/** The pictures that the tab of the banks shows over itself. Every field but the picture may be missing. */
interface Picture {
  imgUrl: string
  /** What it says, for who can't see it. */
  txt?: string
  url?: string
}

export interface PromotionPicture extends Picture {
  /** "wxxcx": its address opens in the app's mini-program. */
  type?: string
  isOpen?: number
  /** The exams that it is for. */
  sid?: number[]
  /** Who has bought this package does not see it. */
  packId?: number
}

export interface GamePicture extends Picture {
  /** "levelGame", "coupon", or any other for a plain link. */
  type?: string
  isShow?: number
  isLogin?: number
  couponIds?: number[]
}

/** A kind of coupon that the service pushes to chosen people. Its address opens after the claim. */
export interface PushedKind extends Picture {
  infoType: number
}

/** A card that explains a purchase, for brands that have them. */
export interface PayTip {
  /** What it sells, such as "tiku", "paper" or "course". */
  type: string
  content: string
  features?: string[]
  cancelText?: string
  confirmText?: string
  /** Exams whose banks have all features; read for the type "tiku". */
  sids?: (number | string)[]
}
