import { onScopeDispose } from 'vue'
import type { PageLife } from '@/shell/page'
import { usePage } from '@/shell/page'
import type { Dialog } from '@/utils/comm/core/dialog'

const dialogs = new WeakMap<PageLife, Dialog>()

/** The page's frame says which dialog stands for the page. */
export function hostDialog(dialog: Dialog) {
  const page = usePage()
  dialogs.set(page, dialog)
  onScopeDispose(() => dialogs.delete(page))
}

/** The dialog of the page, for the page itself and for every piece on it. */
export function useDialog(): Dialog {
  const page = usePage()
  return { ask: async question => dialogs.get(page)?.ask(question) ?? 'close' }
}
