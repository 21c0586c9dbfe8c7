import { cpSync, existsSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

/** Character maps for Chinese text without an embedded font, the standard fonts, and decoders for scanned pages. */
const FOLDERS = ['cmaps', 'standard_fonts', 'wasm']

/** Copies the files that the PDF viewer loads for some documents into the public folder. */
export const pdfResources = (): Plugin => ({
  name: 'pdf-resources',
  configResolved({ root, publicDir }) {
    for (const folder of FOLDERS) {
      const copy = join(publicDir, 'pdf', folder)
      if (!existsSync(copy)) cpSync(join(root, 'node_modules/pdfjs-dist', folder), copy, { recursive: true })
    }
  },
})
