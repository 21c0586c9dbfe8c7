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
  /** It needs both: to be drawn over others, and to bring the app to the front. */
  checkLayerPow: () => ({ alertPow: isGranted('window'), windowPow: isGranted('background') }),
  /** 1: the phone's page for floating windows, 2: that for all permissions of the app. */
  openApplyCenter: (gtype: 1 | 2) => openPermissionSettings(gtype === 1 ? 'window' : undefined),

  /** Starts it, or starts it anew in another mode. */
  showSoutiPop: (mode: FloatingMode) => void (state.running = mode),
  hideSoutiPop: () => void (state.running = undefined),

  /** A window that runs steps aside for a while. */
  hideSoutiWindow: () => void (state.isHidden = true),
  showSoutiWindow: () => void (state.isHidden = false),
}
