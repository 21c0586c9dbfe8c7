import { onScopeDispose } from 'vue'
import type { PageLife } from '@/shell/page'
import { usePage } from '@/shell/page'

/** For a component that a page has only once, such as its dialog, and that everything on the page may use. */
export function onePerPage<Piece extends object>() {
  const pieces = new WeakMap<PageLife, Piece>()

  return {
    /** Called by the component itself. */
    host(piece: Piece) {
      const page = usePage()
      pieces.set(page, piece)
      onScopeDispose(() => pieces.delete(page))
    },

    /** Returns a function that gives the page's component, or `undefined` while the page has none. */
    find() {
      const page = usePage()
      return () => pieces.get(page)
    },
  }
}
