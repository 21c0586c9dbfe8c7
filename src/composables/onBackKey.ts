import { onBackPress } from '@/shell/page'

/** While `isTaken` holds, the phone's back key, or Escape, does this in place of leaving the page, such as closing what covers it. */
export const onBackKey = (isTaken: () => unknown, action: () => unknown) => onBackPress((source) => {
  if (source === 'app' || !isTaken()) return false

  action()
  return true
})
