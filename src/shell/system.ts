import { reactive, readonly } from 'vue'
import { storage } from './storage'

export type Os = 'android' | 'ios'

export interface SystemInfo {
  platform: Os
  /** Such as "iOS 17.4". */
  system: string
  model: string
  windowWidth: number
  windowHeight: number
  screenWidth: number
  screenHeight: number
  statusBarHeight: number
  safeAreaInsets: { top: number, bottom: number }
  pixelRatio: number
}

/** In a wider window the app stands as a column of this width. */
const COLUMN_WIDTH = 420
const WIDEST_PHONE = 500

/** The kind of phone: "/?os=ios" or "/?os=android", remembered until the next such address. */
function chooseOs(): Os {
  const asked = new URLSearchParams(location.search).get('os')
  if (asked !== 'ios' && asked !== 'android') return storage.get('phone_os') === 'ios' ? 'ios' : 'android'

  storage.set('phone_os', asked)
  return asked
}

export const os = chooseOs()

const size = reactive({ width: 0, height: 0, landscape: false, rotated: false })

/** The phone's screen as it is drawn: `rotated` when a phone that is held upright shows a landscape screen. */
export const screen = readonly(size)

function measure() {
  const width = innerWidth > WIDEST_PHONE ? COLUMN_WIDTH : innerWidth
  size.rotated = size.landscape && innerHeight > innerWidth && innerWidth <= WIDEST_PHONE
  if (!size.landscape) [size.width, size.height] = [width, innerHeight]
  else if (size.rotated) [size.width, size.height] = [innerHeight, width]
  else [size.width, size.height] = [Math.min(innerWidth, COLUMN_WIDTH * 2), Math.min(innerHeight, COLUMN_WIDTH)]

  // 1 rpx stays 1/750 of the upright phone's width, also while the screen is turned
  const portraitWidth = size.landscape ? size.height : size.width
  document.documentElement.style.setProperty('--rpx', `${portraitWidth / 750}px`)
}

measure()
addEventListener('resize', measure)

/** The phone's own step; a page has `useTurnedScreen`. */
export function turnScreen(isLandscape: boolean) {
  size.landscape = isLandscape
  measure()
}

/** Where a finger or the mouse is along the screen's own axes, also on a rotated one: what a drag is measured by. */
export const pointOf = ({ clientX, clientY }: Pick<PointerEvent, 'clientX' | 'clientY'>) =>
  size.rotated ? { x: clientY, y: innerWidth - clientX } : { x: clientX, y: clientY }

function inset(name: string) {
  return Number.parseFloat(getComputedStyle(document.documentElement).getPropertyValue(name)) || 0
}

export function readSystemInfo(): SystemInfo {
  const statusBarHeight = inset('--inset-top')
  return {
    platform: os,
    system: os === 'ios' ? 'iOS 17.4' : 'Android 14',
    model: os === 'ios' ? 'iPhone' : 'Android Phone',
    windowWidth: size.width,
    windowHeight: size.height,
    screenWidth: size.width,
    screenHeight: size.height,
    statusBarHeight,
    safeAreaInsets: { top: statusBarHeight, bottom: inset('--inset-bottom') },
    pixelRatio: devicePixelRatio,
  }
}

/** The phone's conversion of lengths in 1/750 of its width. */
export const rpxToPx = (length: number) =>
  length * Number.parseFloat(document.documentElement.style.getPropertyValue('--rpx'))
