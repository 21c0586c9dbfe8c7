import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import type { Plugin } from 'postcss'
import { defineConfig } from 'vite'
import { drawPictures } from './pictures/plugin.ts'

/** Lengths are written in rpx, 1/750 of the phone's width; the shell keeps its size in --rpx. */
const rpx: Plugin = {
  postcssPlugin: 'rpx',
  Declaration(declaration) {
    if (declaration.value.includes('rpx')) {
      declaration.value = declaration.value.replace(/(-?[\d.]+)rpx/g, 'calc(var(--rpx) * $1)')
    }
  },
}

export default defineConfig({
  plugins: [vue(), drawPictures()],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  define: { __VUE_OPTIONS_API__: false },
  css: { postcss: { plugins: [rpx] } },
  worker: { format: 'es' },
  optimizeDeps: { exclude: ['@sqlite.org/sqlite-wasm'] },
  build: { target: 'es2022', chunkSizeWarningLimit: 900, assetsInlineLimit: 0 },
  server: { proxy: { '/service': process.env.SERVICE_URL ?? 'http://localhost:5173' } },
})
