import { fileURLToPath } from 'node:url'
import { mergeConfig } from 'vite'
import base from '../../vite.config.ts'

const path = (name: string) => fileURLToPath(new URL(name, import.meta.url))

export default mergeConfig(base, {
  root: path('.'),
  envDir: path('../..'),
  publicDir: path('../../public'),
  build: { outDir: path('../../node_modules/.cache/gallery'), emptyOutDir: true },
})
