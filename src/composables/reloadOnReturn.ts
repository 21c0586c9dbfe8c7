import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import type { usePagedList } from './usePagedList'

/** Loads an incomplete list again when the user returns: if rows were removed on another page, the next page would skip as many. */
export const reloadOnReturn = ({ rows, more, restart }: Pick<ReturnType<typeof usePagedList>, 'rows' | 'more' | 'restart'>) =>
  onShow(() => more.value && rows.value.length > 0 && $cache.isLoginSync() && restart({ keepRows: true }))
