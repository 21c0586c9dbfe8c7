import { ref } from 'vue'

/**
 * One run of an action at a time: a tap while it is under way does nothing. `busy` frees itself when the action has
 * ended, whatever its outcome; an action that answers true keeps it, as after a success that leaves the page.
 */
export function useBusy<Args extends unknown[]>(action: (...args: Args) => Promise<boolean | void>) {
  const busy = ref(false)

  async function run(...args: Args) {
    if (busy.value) return

    busy.value = true
    let keeps: boolean | void = false
    try {
      keeps = await action(...args)
    } finally {
      busy.value = keeps === true
    }
  }

  return { busy, run }
}
