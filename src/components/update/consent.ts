import { defineAsyncComponent, h } from 'vue'
import { bus } from '@/shell/bus'
import { overlays } from '@/shell/overlays'
import { tabBar } from '@/shell/stack'
import { $cache } from '@/utils/cache/userCache'

const CONSENT = 'consent'

/** In ms. */
const TRY_AGAIN = 3000

/** While the dialog is on its way, no tap leads past it. */
const Shield = () => h('div', { style: { position: 'absolute', inset: 0, zIndex: 'var(--layer-popup)' } })

const ConsentDialog = defineAsyncComponent({
  loader: () => import('./ConsentDialog.vue'),
  loadingComponent: Shield,
  delay: 0,
  onError: (_, retry) => setTimeout(retry, TRY_AGAIN),
})

/** An iOS user agrees to the terms before anything else, whichever page opens first. */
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
