/** A picture that is shown over the tab of the question banks. Every field except `imgUrl` may be missing. */
interface Picture {
  imgUrl: string
  /** The words in the picture, for screen readers. */
  txt?: string
  url?: string
}

export interface PromotionPicture extends Picture {
  /** "wxxcx": the app's mini-program opens `url`. */
  type?: string
  isOpen?: number
  /** Ids of the exams for which the picture is shown. */
  sid?: number[]
  /** Id of a package. Its owners don't see the picture. */
  packId?: number
}

export interface GamePicture extends Picture {
  /** "levelGame" or "coupon". Any other value: a plain link. */
  type?: string
  isShow?: number
  isLogin?: number
  couponIds?: number[]
}

/** A kind of coupons that the service offers to chosen users. The app opens `url` after a user has claimed the coupon. */
export interface PushedKind extends Picture {
  infoType: number
}

/** A card that explains a purchase, on brands that have such cards. */
export interface PayTip {
  /** The goods, such as "tiku", "paper" or "course". */
  type: string
  content: string
  features?: string[]
  cancelText?: string
  confirmText?: string
  /** Ids of the exams whose banks have all features. Only for the type "tiku". */
  sids?: (number | string)[]
}
