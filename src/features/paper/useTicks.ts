import { onScopeDispose } from 'vue'
import { onHide, onShow, usePage } from '@/shell/page'

/** Calls `tick` every second between `start` and `stop`, but only while the page is visible. */
export function useTicks(tick: () => void) {
  const { isTop } = usePage()
  let isRunning = false
  let timer = 0

  const pause = () => clearInterval(timer)

  function resume() {
    pause()
    if (isRunning && isTop()) timer = window.setInterval(tick, 1000)
  }

  function run(runs: boolean) {
    isRunning = runs
    resume()
  }

  onShow(resume)
  onHide(pause)
  onScopeDispose(pause)

  return { start: () => run(true), stop: () => run(false) }
}
