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

/** In pixels. In a window wider than `WIDEST_PHONE`, the app is a column of this width. */
const COLUMN_WIDTH = 420
const WIDEST_PHONE = 500

/** The choice in an address such as "/?os=ios", stored until another address changes it. At first it is the first of `choices`. */
function choose<Choice extends string>(name: string, choices: Choice[]): Choice {
  const asked = choices.find(choice => choice === new URLSearchParams(location.search).get(name))
  if (asked) storage.set(`phone_${name}`, asked)
  return asked ?? choices.find(choice => choice === storage.get(`phone_${name}`)) ?? choices[0]
}

/** An iPad calls itself a Mac, but no Mac has a touch screen. */
const isFromApple = /iPhone|iPad|iPod/.test(navigator.userAgent)
  || (navigator.userAgent.includes('Macintosh') && navigator.maxTouchPoints > 1)

export const os = choose<Os>('os', isFromApple ? ['ios', 'android'] : ['android', 'ios'])

/** Whether the user has a mouse, and so needs no advice to use a computer. */
export const isOnComputer = () => matchMedia('(hover: hover) and (pointer: fine)').matches

/** How the app runs: installed on the phone, as a mini-program inside WeChat, or as a site in the phone's browser. */
export const runsAs = choose('as', ['app', 'xcx', 'web'])

const size = reactive({ width: 0, height: 0, landscape: false, rotated: false })

/** The phone's screen as it is drawn, in pixels. `rotated`: the phone is held upright, but its screen is landscape. */
export const screen = readonly(size)

/** Whether the app is in full screen. Old browsers have no full screen, and not this property either. */
// eslint-disable-next-line app/old-browsers
export const hasWholeScreen = () => !!document.fullscreenElement

function measure() {
  const width = innerWidth > WIDEST_PHONE ? COLUMN_WIDTH : innerWidth
  size.rotated = size.landscape && innerHeight > innerWidth && innerWidth <= WIDEST_PHONE
  if (!size.landscape) [size.width, size.height] = [width, innerHeight]
  else if (size.rotated) [size.width, size.height] = [innerHeight, width]
  else if (hasWholeScreen()) [size.width, size.height] = [innerWidth, innerHeight]
  else [size.width, size.height] = [Math.min(innerWidth, COLUMN_WIDTH * 2), Math.min(innerHeight, COLUMN_WIDTH)]

  // 1 rpx is always 1/750 of the upright phone's width, also while the screen is turned
  const portraitWidth = size.landscape ? Math.min(size.height, WIDEST_PHONE) : size.width
  document.documentElement.style.setProperty('--rpx', `${portraitWidth / 750}px`)
}

measure()
addEventListener('resize', measure)
document.addEventListener('fullscreenchange', measure)

/** Only for the phone itself. Pages use `useTurnedScreen`. */
export function turnScreen(isLandscape: boolean) {
  size.landscape = isLandscape
  measure()
}

/** The place of a finger or the mouse on the phone's screen, also when the screen is rotated. Drags are measured with it. */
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

/** Converts a length in rpx, which is 1/750 of the phone's width, into pixels. */
export const rpxToPx = (length: number) =>
  length * Number.parseFloat(document.documentElement.style.getPropertyValue('--rpx'))
