import { defineAsyncComponent, h } from 'vue'
import { bus } from '@/shell/bus'
import { overlays } from '@/shell/overlays'
import { tabBar } from '@/shell/stack'
import { $cache } from '@/utils/cache/userCache'

const CONSENT = 'consent'

/** Time in ms before the dialog's code is loaded again after a failure. */
const TRY_AGAIN = 3000

/** Blocks all taps while the dialog is being loaded. */
const Shield = () => h('div', { style: { position: 'absolute', inset: 0, zIndex: 'var(--layer-popup)' } })

const ConsentDialog = defineAsyncComponent({
  loader: () => import('./ConsentDialog.vue'),
  loadingComponent: Shield,
  delay: 0,
  onError: (_, retry) => setTimeout(retry, TRY_AGAIN),
})

/** Asks iOS users to agree to the terms before they can do anything else, whichever page opens first. */
export function askForConsent() {
  if ($cache.isAgreePrivacy()) return

  tabBar.hidden = true
  overlays.set(CONSENT, { component: ConsentDialog, props: { onAgree } })
}

function onAgree() {
  overlays.delete(CONSENT)
  tabBar.hidden = false
  $cache.agreePrivacy()
  bus.emit('consentGiven')
}
