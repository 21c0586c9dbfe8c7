import { cpSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

/** Character maps for Chinese text without an embedded font, the standard fonts, and decoders for scanned pages. */
const FOLDERS = ['cmaps', 'standard_fonts', 'wasm']

/** Copies the files that the PDF viewer loads for some documents into the public folder. */
export const pdfResources = (): Plugin => ({
  name: 'pdf-resources',
  configResolved({ publicDir }) {
    for (const folder of FOLDERS) {
      // copies only what is missing, which can be a part of a folder after an interrupted build
      cpSync(join('node_modules/pdfjs-dist', folder), join(publicDir, 'pdf', folder), { recursive: true, force: false })
    }
  },
})
