import { computed, proxyRefs, ref } from 'vue'
import { time } from '@/utils/comm/core/time'
import { useTicks } from './useTicks'

/** Time for papers without a time of their own. */
export const USUAL_MINUTES = 120

/** The clock of an exam. It runs only while the page is visible, and stops when the time is up. */
export function useClock(onTimeUp: () => void) {
  const allowed = ref(0)
  /** In seconds, like `allowed` and `left`. */
  const used = ref(0)
  const left = computed(() => allowed.value - used.value)
  const text = computed(() => allowed.value ? time.parseFormat('HH:mm:ss', time.parseTimeData(left.value * 1000)) : '')

  const ticks = useTicks(() => {
    used.value += 1
    if (left.value > 0) return

    ticks.stop()
    onTimeUp()
  })

  function start(minutes?: number) {
    allowed.value = 60 * (minutes || USUAL_MINUTES)
    ticks.start()
  }

  return proxyRefs({ used, left, text, start, stop: ticks.stop })
}

export type Clock = ReturnType<typeof useClock>
