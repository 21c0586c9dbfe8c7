import { onePerPage } from '@/composables/onePerPage'

/** An action that costs searches: a search by photo or by voice, or an answer. */
export type CostlyAction = 'PHOTO' | 'VOICE' | 'ASK'

export interface GateOptions {
  /** Does not show the tip about the cost. */
  skipTip?: boolean
  /** Passed on to the order page. */
  sourcePage?: string
}

/** Checks an action that costs searches. Each function returns whether the user may and wants to continue. */
export interface SearchGate {
  /** Checks the login and the user's right, then shows the tip about the cost. Users without the right are offered a search card. */
  mediaSearch: (kind: 'PHOTO' | 'VOICE', options?: GateOptions) => Promise<boolean>
  /** Only shows the tip about the cost, unless the user wants no more tips. */
  showAskTip: (kind: CostlyAction) => Promise<boolean>
}

const gates = onePerPage<SearchGate>()

/** `buyMedia` calls this function to become the gate of its page. */
export const hostGate = gates.host

export function useSearchGate(): SearchGate {
  const gate = gates.find()
  return {
    mediaSearch: async (kind, options) => gate()?.mediaSearch(kind, options) ?? false,
    showAskTip: async kind => gate()?.showAskTip(kind) ?? false,
  }
}
