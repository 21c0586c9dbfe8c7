/** What the AI's web page asks of the app around it. */
export type PageMessage =
  | { action: 'showMsg' | 'copyAnswer', param: { msg: string } }
  | { action: 'buyMember', param: { relateAskId: number } }
  | { action: 'login' | 'concact' }
