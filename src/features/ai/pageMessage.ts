/** The messages that the AI's web page sends to the app. */
export type PageMessage =
  | { action: 'showMsg' | 'copyAnswer', param: { msg: string } }
  | { action: 'buyMember', param: { relateAskId: number } }
  | { action: 'login' | 'concact' }
