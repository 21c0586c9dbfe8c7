import { onePerPage } from '@/composables/onePerPage'

/** What costs search counts: a search by photo or by voice, and an answer. */
export type CostlyAction = 'PHOTO' | 'VOICE' | 'ASK'

export interface GateOptions {
  /** Without the tip that tells the cost. */
  skipTip?: boolean
  /** Travels to the order page. */
  sourcePage?: string
}

/** Stands in front of what costs search counts. Each answer says whether the user goes on. */
export interface SearchGate {
  /** Asks for the login and the right first, and offers a search card to a user without it. */
  mediaSearch: (kind: 'PHOTO' | 'VOICE', options?: GateOptions) => Promise<boolean>
  /** Tells the cost alone, until the user wants no more of it. */
  showAskTip: (kind: CostlyAction) => Promise<boolean>
}

const gates = onePerPage<SearchGate>()

/** `buyMedia` is the gate of its page. */
export const hostGate = gates.host

export function useSearchGate(): SearchGate {
  const gate = gates.find()
  return {
    mediaSearch: async (kind, options) => gate()?.mediaSearch(kind, options) ?? false,
    showAskTip: async kind => gate()?.showAskTip(kind) ?? false,
  }
}
