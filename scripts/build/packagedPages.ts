import type { InlineConfig, Plugin } from 'vite'
import { build } from 'vite'
import { target } from './target.ts'

/**
 * Builds the web pages that the app shows in its web view, into the app's folder.
 * They have a build of their own: in the app's, what both use would be cut out of its first script.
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
