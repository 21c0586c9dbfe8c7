import { defineAsyncComponent, reactive, watchEffect } from 'vue'
import { overlays } from './overlays'
import { isGranted, openPermissionSettings } from './permissions'

/** 1: a tap takes a picture of the screen. 2: it hands over nothing, for a text that the user has copied. */
export type OperateType = 1 | 2

export interface FloatingWindow {
  operateType: OperateType
  onCapture: (capture: { imgPath?: string }) => void
}

const FloatingButton = defineAsyncComponent(() => import('./FloatingButton.vue'))

const state = reactive<{ running?: FloatingWindow, isHidden: boolean }>({ isHidden: false })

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
  showSoutiPop: (window: FloatingWindow) => void (state.running = window),
  hideSoutiPop: () => void (state.running = undefined),

  /** A window that runs steps aside for a while. */
  hideSoutiWindow: () => void (state.isHidden = true),
  showSoutiWindow: () => void (state.isHidden = false),
}
