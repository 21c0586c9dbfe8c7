import type { BackSource } from '@/shell/page'
import { onBackPress } from '@/shell/page'

const taking = (sources: BackSource[]) => (isTaken: () => unknown, action: () => unknown) => onBackPress((source) => {
  if (!sources.includes(source) || !isTaken()) return false

  action()
  return true
})

/** While `isTaken` holds, the phone's back key, or Escape, closes what covers the page in place of leaving it. */
export const onBackKey = taking(['key', 'escape'])

/** While `isTaken` holds, the phone's back key leaves the page in a way of its own. Escape leaves no page. */
export const onLeavingKey = taking(['key'])
