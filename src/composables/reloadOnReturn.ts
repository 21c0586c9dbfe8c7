import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import type { usePagedList } from './usePagedList'

/** Loads the rows of a list again when the user returns to the page, since they may have removed some of them on another page. */
export const reloadOnReturn = ({ rows, restart }: Pick<ReturnType<typeof usePagedList>, 'rows' | 'restart'>) =>
  onShow(() => rows.value.length > 0 && $cache.isLoginSync() && restart({ keepRows: true }))
