import { ref, shallowRef, watchEffect } from 'vue'
import { brand } from '@/config/brand'
import { bus, onBus } from '@/shell/bus'
import { floatingWindow } from '@/shell/floatingWindow'
import { onHide, onReady, onShow, onUnload, useSubWindow } from '@/shell/page'
import type { Capture, Photo } from '@/shell/photo'
import { loadPhoto } from '@/shell/photo'
import { back } from '@/shell/stack'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { route } from '@/utils/comm/core/route'

/** A photo of one question, or of a whole page. */
export type ShowType = 'single' | 'more'

export interface Shot {
  photo: Photo
  showType: ShowType
  orientation: number
}

const addressOf = (capture: Capture | null) => capture?.imgPath || capture?.data?.[0] || ''

function leave() {
  if (!back()) route.toUrl(brand.photoSearchHome, { isPreRep: false })
}

/** The photo that the page searches. It comes from the camera window, or the floating search window has passed it on. */
export function useCapture() {
  const cameraWindow = useSubWindow('subPhoto')
  const shot = shallowRef<Shot>()
  const wantsCamera = ref(false)
  const isShown = ref(false)
  let showType: ShowType = 'single'

  const handed = $cache.getPageData<Capture>('Ask.GATH_INFO', true)
  /** Whether the user came with a picture. Going back then leaves the page instead of opening the camera. */
  let isLayerSouti = !!addressOf(handed)

  function photoShow() {
    isLayerSouti = false
    shot.value = undefined
    wantsCamera.value = true
    bus.emit('subViewPhotoShow', { showType })
  }

  async function open(capture: Capture) {
    showType = capture.gatherType === 1 ? 'single' : 'more'
    const photo = await loadPhoto(addressOf(capture))
    if (!photo) {
      layer.info('图片无法打开，请重拍或换一张')
      return photoShow()
    }
    shot.value = { photo, showType, orientation: Number(capture.orientation ?? 2) }
    wantsCamera.value = false
  }

  onBus('subViewPhoto', (event) => {
    if (event.type === 'msg') void open(event.data)
    else if (event.type === 'back') leave()
    else if (!isLayerSouti) photoShow()
  })
  onReady(() => isLayerSouti && open(handed!))

  // the camera runs only while the page is visible
  watchEffect(() => cameraWindow.visible = wantsCamera.value && isShown.value)

  onShow(() => {
    isShown.value = true
    floatingWindow.hideSoutiWindow()
  })
  onHide(() => {
    isShown.value = false
    if (shot.value) floatingWindow.showSoutiWindow()
  })
  onUnload(floatingWindow.showSoutiWindow)

  return { shot, photoShow, cancel: () => isLayerSouti ? leave() : photoShow() }
}
