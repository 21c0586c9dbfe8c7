import { onShow, usePage } from '@/shell/page'

/**
 * Leaves a page that has done its work, once the user has had the time to read of it. Who is elsewhere by then
 * is left alone, and leaves on coming back. Answers true, which keeps a `useBusy` busy until then.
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
