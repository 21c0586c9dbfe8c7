import { defineAsyncComponent, reactive, watchEffect } from 'vue'
import type { FloatingMode } from './floatingMode'
import { overlays } from './overlays'
import { isGranted, openPermissionSettings } from './permissions'

const FloatingButton = defineAsyncComponent(() => import('./FloatingButton.vue'))

const state = reactive<{ running?: FloatingMode, isHidden: boolean }>({ isHidden: false })

watchEffect(() => {
  if (state.running && !state.isHidden) overlays.set('floating', { component: FloatingButton, props: state.running })
  else overlays.delete('floating')
})

/** Android's button that floats over all apps. */
export const floatingWindow = {
  /** The button needs both permissions: to appear over other apps, and to bring the app to the front. */
  checkLayerPow: () => ({ alertPow: isGranted('window'), windowPow: isGranted('background') }),
  /** 1: opens the phone's settings for floating windows. 2: opens the settings for all permissions of the app. */
  openApplyCenter: (gtype: 1 | 2) => openPermissionSettings(gtype === 1 ? 'window' : undefined),

  /** Shows the button, or changes its mode. */
  showSoutiPop: (mode: FloatingMode) => void (state.running = mode),
  hideSoutiPop: () => void (state.running = undefined),

  /** Hides the button for a while without ending it. */
  hideSoutiWindow: () => void (state.isHidden = true),
  showSoutiWindow: () => void (state.isHidden = false),
}
