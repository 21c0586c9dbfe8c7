/** The colour, pictures and terms that the app gives to the carrier's view. */
export interface CarrierLook {
  color: string
  appIcon: string
  closeIcon: string
  tickedIcon: string
  /** The addresses of the terms, by their names. */
  terms: Record<string, string>
}

export type CarrierButton = 'agreed' | 'otherWay' | 'closed'
