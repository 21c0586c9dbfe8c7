import { ref } from 'vue'

/** The control whose tap is being dealt with. */
let tapped: Element | null = null

addEventListener('click', ({ target }) => {
  tapped = (target as Element).closest('button, a, [role=button]')
  setTimeout(() => tapped = null)
}, true)

/** The control shows until `action` ends that it is at work; an action inside another one leaves that to the outer. */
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
 * One run of an action at a time: a tap while it is under way does nothing, and what was tapped looks busy. `busy` frees
 * itself when the action has ended, whatever its outcome; an action that answers true keeps it, as after a success that
 * leaves the page.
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
