import { onScopeDispose } from 'vue'
import type { PageLife } from '@/shell/page'
import { usePage } from '@/shell/page'

/** A piece that stands once on a page, such as its dialog, and that everything on the page may use. */
export function onePerPage<Piece extends object>() {
  const pieces = new WeakMap<PageLife, Piece>()

  return {
    /** Called by who has the piece. */
    host(piece: Piece) {
      const page = usePage()
      pieces.set(page, piece)
      onScopeDispose(() => pieces.delete(page))
    },

    /** Answers how to reach the piece, which may appear later or never. */
    find() {
      const page = usePage()
      return () => pieces.get(page)
    },
  }
}
