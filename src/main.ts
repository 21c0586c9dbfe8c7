import { createApp } from 'vue'
import './look.css'
import { askForConsent } from './components/update/consent'
import { siteConfig as $config } from './config/siteConfig'
import { manifest } from './manifest'
import { loadPage } from './pageModules'
import { frameOut, idle } from './shell/frame'
import { installApp } from './shell/install'
import { onNetworkChange } from './shell/network'
import { claimPhone } from './shell/oneTab'
import { moveToBackground, phone, preloadPages, startPhone } from './shell/phone'
import PhoneScreen from './shell/PhoneScreen.vue'
import { os, runsAs } from './shell/system'
import { pubHelper } from './utils/bus/comm/pubHelper'
import { $view } from './utils/comm/core/view'
import { connectServices } from './utils/connectServices'
import { services } from './utils/examApp'
import { upcalls } from './utils/upcalls'

declare module 'vue' {
  interface ComponentCustomProperties {
    $view: typeof $view
    $config: typeof $config
  }
}

globalThis.examApp = services
connectServices()

/** Sends the answers that are still waiting on the phone. */
const sendAnswers = async () => (await import('./features/paper/unsentProgress')).sendProgress()
upcalls.afterLogin = sendAnswers

// on Android one press of the back key on the lowest page sends the app to the background
if (os === 'android') {
  phone.quit = moveToBackground
  phone.toast = () => phone.quit()
}

const NEUTRAL_PICTURE = '/static/images/comm/neutral.png'
/** A picture that needs no network. */
const NO_PICTURE = 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg"/>'

// error events of pictures do not bubble, so this listener catches them in the capture phase
addEventListener('error', ({ target }) => {
  if (target instanceof HTMLImageElement) target.src = target.src.endsWith(NEUTRAL_PICTURE) ? NO_PICTURE : NEUTRAL_PICTURE
}, true)

function onShow() {
  pubHelper.showApp()
  void frameOut().then(idle).then(sendAnswers)
}

function start() {
  startPhone(manifest, { onLaunch: pubHelper.startApp, onShow, onExit: pubHelper.exitApp })
  onNetworkChange(({ isConnected }) => isConnected && sendAnswers())

  const app = createApp(PhoneScreen, { load: loadPage })
  Object.assign(app.config.globalProperties, { $view, $config })
  app.mount('#app')
  askForConsent()

  void frameOut().then(idle).then(() => {
    void pubHelper.fillDatabase()
    preloadPages(manifest, loadPage)
    if (import.meta.env.PROD) void installApp(manifest.preload.folders)
  })
}

async function enterWeChat() {
  const { playWeChatHost } = await import('./shell/playedWeChatHost')
  playWeChatHost()
}

void Promise.all([claimPhone(), runsAs === 'xcx' && enterWeChat()]).then(start)
