import type { BackSource } from '@/shell/page'
import { onBackPress } from '@/shell/page'

const taking = (sources: BackSource[]) => (isTaken: () => unknown, action: () => unknown) => onBackPress((source) => {
  if (!sources.includes(source) || !isTaken()) return false

  action()
  return true
})

/** While `isTaken` returns true, the phone's back key or Escape runs `action`, such as closing a box, and the page stays open. */
export const onBackKey = taking(['key', 'escape'])

/** While `isTaken` returns true, the phone's back key runs `action`, which leaves the page in its own way. Escape never leaves a page. */
export const onLeavingKey = taking(['key'])
