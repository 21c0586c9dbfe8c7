import { ref } from 'vue'

/** The control whose tap is being handled. */
let tapped: Element | null = null

addEventListener('click', ({ target }) => {
  tapped = (target as Element).closest('button, a, [role=button]')
  setTimeout(() => tapped = null)
}, true)

/** Makes the control look busy until `action` ends. When an action runs inside another one, the outer one does this. */
async function showOn<Result>(control: Element | null, action: () => Promise<Result>) {
  if (!control || control.getAttribute('aria-busy') === 'true') return await action()

  control.setAttribute('aria-busy', 'true')
  try {
    return await action()
  } finally {
    control.removeAttribute('aria-busy')
  }
}

/**
 * Runs an action only once at a time: further taps do nothing while it runs, and the tapped control looks busy. `busy` becomes
 * false when the action ends, also when it fails. An action that returns true keeps `busy` true, for example after a
 * success that leaves the page.
 */
export function useBusy<Args extends unknown[]>(action: (...args: Args) => Promise<boolean | void>) {
  const busy = ref(false)

  async function run(...args: Args) {
    if (busy.value) return

    busy.value = true
    let keeps: boolean | void = false
    try {
      keeps = await showOn(tapped, () => action(...args))
    } finally {
      busy.value = keeps === true
    }
  }

  return { busy, run }
}
