import type { InlineConfig, Plugin } from 'vite'
import { build } from 'vite'
import { target } from './target.ts'

/**
 * Builds the web pages that the app shows in its web view, into the app's folder.
 * They are built separately: in the build of the app, code used by both would move out of the app's first script.
 */
export const packagedPages = (pages: Record<string, string>, common: InlineConfig): Plugin => ({
  name: 'packaged-pages',
  apply: 'build',
  async writeBundle({ dir }) {
    await build({
      ...common,
      configFile: false,
      mode: this.environment.config.mode,
      logLevel: this.environment.config.logLevel,
      build: { target, outDir: dir, emptyOutDir: false, copyPublicDir: false, rolldownOptions: { input: pages } },
    })
  },
})
