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

/** Lengths are written in rpx, 1/750 of the phone's width; the shell keeps its size in --rpx. */
const rpx = {
  postcssPlugin: 'rpx',
  Declaration(declaration: { value: string }) {
    if (declaration.value.includes('rpx')) {
      declaration.value = declaration.value.replace(/(-?[\d.]+)rpx/g, 'calc(var(--rpx) * $1)')
    }
  },
}

/** Writes the service worker that keeps the app on the phone; src/shell/install.ts registers it. */
const installable = VitePWA({
  injectRegister: false,
  manifest: false,
  workbox: {
    globPatterns: ['index.html', 'hybrid/html/*.html', 'assets/*.{js,css,wasm}', 'static/**/*.{png,gif,jpg}'],
    globIgnores: ['assets/pdf*'], // large, and many never read a document: kept from its first use on
    runtimeCaching: [{
      urlPattern: ({ sameOrigin, url }) => sameOrigin && url.pathname.startsWith('/assets/'),
      handler: 'CacheFirst',
      options: { cacheName: 'on-demand', expiration: { maxEntries: 20 } },
    }],
    ignoreURLParametersMatching: [/.*/],
    navigateFallback: null, // the page stands after the "#"
    clientsClaim: true, // the very first visit, too, goes on without a network
    inlineWorkboxRuntime: true,
  },
})

/** The ids of scoped styles come from the path of a component, so that a changed comment leaves the built app as it was. */
const vueOptions: Options = { features: { componentIdGenerator: 'filepath' } }

/** Not worth a warning: a busy machine, and a lazy import of something that the entry page has brought already. */
const checks = { bundlerTimings: false, ineffectiveDynamicImport: false }

/** How the app and the web pages inside it are read. */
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
  // not the port of `npm start`: there a browser would show the app that it has installed
  server: { port: 5174, proxy: { '/service': process.env.SERVICE_URL ?? 'http://localhost:5173' } },
})
