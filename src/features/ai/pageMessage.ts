/** What the web page begins with again after a login or a purchase. */
export interface LeftInChat {
  /** The question that was refused. */
  refused?: string
  /** What stands in the field. */
  typed: string
}

/** What the AI's web page asks of the app around it. */
export type PageMessage =
  | { action: 'showMsg' | 'copyAnswer', param: { msg: string } }
  | { action: 'buyMember', param: LeftInChat & { relateAskId: number } }
  | { action: 'login', param: LeftInChat }
  | { action: 'concact' }
