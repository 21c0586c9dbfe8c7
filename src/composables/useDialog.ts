import type { Dialog } from '@/utils/comm/core/dialog'
import { onePerPage } from './onePerPage'

const dialogs = onePerPage<Dialog>()

/** Called by `uniDialog`, which offers itself as the dialog of its page. */
export const hostDialog = dialogs.host

/** The dialog of the page, for the page itself and for every component on it. */
export function useDialog(): Dialog {
  const dialog = dialogs.find()
  return { ask: async question => dialog()?.ask(question) ?? 'close' }
}
