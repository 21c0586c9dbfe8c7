import { fileURLToPath } from 'node:url'
import type { Options } from '@vitejs/plugin-vue'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vite'
import { VitePWA } from 'vite-plugin-pwa'
import { drawPictures } from './pictures/plugin.ts'
import { commonChunk } from './scripts/build/commonChunk.ts'
import { packagedPages } from './scripts/build/packagedPages.ts'
import { pdfResources } from './scripts/build/pdfResources.ts'
import { quickStart } from './scripts/build/quickStart.ts'
import { stylesInScripts } from './scripts/build/stylesInScripts.ts'
import { target } from './scripts/build/target.ts'
import { webManifest } from './scripts/build/webManifest.ts'

/** Converts lengths in rpx, 1/750 of the phone's width. src/shell keeps the size of one rpx in the CSS variable --rpx. */
const rpx = {
  postcssPlugin: 'rpx',
  Declaration(declaration: { value: string }) {
    if (declaration.value.includes('rpx')) {
      declaration.value = declaration.value.replace(/(-?[\d.]+)rpx/g, 'calc(var(--rpx) * $1)')
    }
  },
}

/** Writes the service worker with which the app starts without a network. src/shell/install.ts registers it. */
const installable = VitePWA({
  injectRegister: false,
  manifest: false,
  workbox: {
    globPatterns: ['index.html', 'hybrid/html/*.html', 'assets/*.{js,css,wasm}', 'static/**/*.{png,gif,jpg}'],
    // large, and not every user opens a document: cached at the first use instead; the scripts of sqlite3 are never used
    globIgnores: ['assets/pdf*', 'assets/sqlite3-*.js'],
    runtimeCaching: [{
      urlPattern: ({ sameOrigin, url }) => sameOrigin && url.pathname.startsWith('/assets/'),
      handler: 'CacheFirst',
      options: { cacheName: 'on-demand', expiration: { maxEntries: 20 } },
    }],
    ignoreURLParametersMatching: [/.*/],
    navigateFallback: null, // not needed: the app has one address, and the page follows after the "#"
    clientsClaim: true, // also the first visit can continue without a network
    inlineWorkboxRuntime: true,
  },
})

/** Makes the ids of scoped styles from the path of the component, so that changes of comments don't change the built app. */
const vueOptions: Options = { features: { componentIdGenerator: 'filepath' } }

/** Switches off warnings about slow plugins, and about dynamic imports of modules that the first page has loaded already. */
const checks = { bundlerTimings: false, ineffectiveDynamicImport: false }

/** Settings for both the app and the web pages inside it. */
const sources = {
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  define: { __VUE_OPTIONS_API__: false },
  css: { postcss: { plugins: [rpx] } },
}

const webPages = packagedPages(
  { searchAi: 'hybrid/html/searchAi.html', pdfViewer: 'hybrid/html/web/viewer.html' },
  { ...sources, plugins: [vue(vueOptions)] },
)

export default defineConfig({
  ...sources,
  plugins: [vue(vueOptions), drawPictures(), pdfResources(), quickStart(), stylesInScripts(), webManifest(), webPages, installable],
  worker: { format: 'es', rolldownOptions: { checks } },
  optimizeDeps: { exclude: ['@sqlite.org/sqlite-wasm'] },
  build: {
    target,
    chunkSizeWarningLimit: 900,
    assetsInlineLimit: 0,
    manifest: 'modules.json',
    rolldownOptions: { checks, output: { codeSplitting: { groups: [commonChunk], includeDependenciesRecursively: false } } },
  },
  // not the port of `npm start`, where a browser would show the installed app
  server: { port: 5174, proxy: { '/service': process.env.SERVICE_URL ?? 'http://localhost:5373' } },
})
