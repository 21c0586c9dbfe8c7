import type { Component } from 'vue'
import { createApp } from 'vue'
import '@/look.css'
import { siteConfig } from '@/config/siteConfig'
import { startPhone } from '@/shell/phone'
import PhoneScreen from '@/shell/PhoneScreen.vue'
import { $cache } from '@/utils/cache/userCache'
import { $view } from '@/utils/comm/core/view'
import { connectServices } from '@/utils/connectServices'

/** The pages of the gallery. They show the shared components in all their states, for developers and for the bench. */
const files = import.meta.glob<{ default: Component }>('./pages/*.vue')
const pages = Object.keys(files).map((file) => {
  const name = file.slice('./pages/'.length, -'.vue'.length)
  return { path: `/${name}`, title: name, pullDown: true }
})

connectServices()
startPhone({
  appName: '组件',
  entry: '/index',
  pages,
  waitingBar: { color: 'black', background: '' },
  tabBar: { color: '', selectedColor: '', background: '', items: [] },
  preload: { page: '', next: [], folders: [] },
}, { onLaunch: $cache.initCache, onShow() {}, onExit() {} })

const app = createApp(PhoneScreen, { load: async (path: string) => (await files[`./pages${path}.vue`]()).default })
Object.assign(app.config.globalProperties, { $view, $config: siteConfig })
app.mount('#app')
