import { watch } from 'vue'
import { idle } from './frame'
import { handOver, panels } from './handOver'
import { askedPages, followStack } from './history'
import { log } from './log'
import type { Manifest } from './manifest'
import { showModal, showToast } from './notice'
import { scrollFromOutside } from './scrolling'
import { brokenRecords } from './storage'
import type { Page } from './stack'
import { getCurrentPages, getManifest, isAway, pressEscape, relaunch, setAway, setManifest, topPage } from './stack'
import { os } from './system'

/** Functions of the app that the phone calls. */
export interface AppHooks {
  onLaunch: () => void
  /** At the start and each time the app comes back to the foreground. */
  onShow: () => void
  onExit: () => void
}

/** Time in ms within which a second press of the back key leaves the app. */
const PRESS_AGAIN = 2000
const PRESS_AGAIN_TEXT = '再次返回退出应用'

const HOME_SCREEN = '手机桌面'

let lastRootBack = 0

/** Default actions of the phone, which an app may replace with its own. */
export const phone = {
  quit: () => location.replace('about:blank'),
  toast: (text: string) => showToast({ title: text }),
}

/** Shows the phone's home screen in place of the app until the user comes back. */
export const moveToBackground = () => void handOver({
  to: HOME_SCREEN,
  title: '应用已退到后台',
  answers: [{ id: 'return', text: '回到应用', main: true }],
  away: true,
})

export const bringToFront = () => panels.find(({ to }) => to === HOME_SCREEN)?.answer('return', '')

function onRootBack() {
  if (os === 'ios') return // iOS has no back key

  if (Date.now() - lastRootBack < PRESS_AGAIN) return phone.quit()

  lastRootBack = Date.now()
  phone.toast(PRESS_AGAIN_TEXT)
}

/** Tells the user about damaged records, at the start and whenever more are found, with one notice at a time. */
function tellOfBrokenRecords() {
  let isTelling = false
  watch(() => brokenRecords.length, async (count) => {
    if (!count || isTelling) return

    isTelling = true
    await showModal({
      title: '部分本机记录已损坏',
      content: '损坏的内容已另行保存，这部分记录已恢复为默认设置，您可能需要重新登录。',
      showCancel: false,
      confirmText: '我知道了',
    })
    isTelling = false
  }, { immediate: true })
}

/** Browsers choose the colour of the status bar's text by the background colour that is set here. */
function tintStatusBar(page?: Page) {
  const ground = page?.record.statusText === 'white' ? getManifest().tabBar.selectedColor : '#ffffff'
  document.querySelector('meta[name=theme-color]')?.setAttribute('content', ground)
}

/** Starts the app on the page in the address, or else on its entry page. */
export function startPhone(manifest: Manifest, app: AppHooks) {
  setManifest(manifest)
  app.onLaunch()

  const asked = askedPages()
  const onUnknown = (address: string) => showToast({ title: `没有这个页面：${address}`, duration: 3000 })
  if (!relaunch(...asked)) {
    relaunch(manifest.entry)
    asked.forEach(onUnknown)
  }
  tellOfBrokenRecords()
  watch(topPage, tintStatusBar, { immediate: true })
  followStack({ onRootBack, onUnknown })
  app.onShow()

  addEventListener('keydown', ({ key, isComposing }) => key === 'Escape' && !isComposing && pressEscape())
  scrollFromOutside()
  document.addEventListener('visibilitychange', () => setAway('hidden', document.hidden))
  watch(isAway, away => away || app.onShow(), { flush: 'sync' }) // sync: the app's `onShow` must run before the page's
  addEventListener('pagehide', ({ persisted }) => persisted || app.onExit()) // a persisted page is not left for good: the browser may bring the app back
}

/** Loads the pages that are one tap away while the phone has nothing else to do, so that they open at once. */
export function preloadPages({ preload }: Manifest, load: (path: string) => unknown) {
  const ahead = [...preload.next]
  const isDue = () => getCurrentPages().some(page => page.record.path === preload.page)
  watch(isDue, async () => {
    try {
      while (ahead.length && isDue()) {
        const path = ahead.shift()!
        await idle()
        await load(path)
      }
    } catch (error) {
      log.debug('the page loads when it is opened', error)
    }
  }, { immediate: true })
}
