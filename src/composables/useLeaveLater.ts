import { onShow, usePage } from '@/shell/page'

/**
 * Leaves a page after `ms`, so that the user can read its last message. If another page is on top by then, the page is left
 * when the user comes back to it. Returns true, which keeps `useBusy` busy until then.
 */
export function useLeaveLater() {
  const page = usePage()
  let due: (() => void) | undefined

  function leaveIfDue() {
    if (!due || !page.isTop()) return

    const go = due
    due = undefined
    go()
  }

  onShow(leaveIfDue)

  return (ms: number, go: () => void = page.leave): true => {
    page.after(ms, () => {
      due = go
      leaveIfDue()
    })
    return true
  }
}
