import type { Plugin, ResolvedConfig } from 'vite'
import { runnerImport } from 'vite'

/** What a phone shows of the installed app: its name and icon, and a screen that stays upright. */
export function webManifest(): Plugin {
  let config: ResolvedConfig

  /** The brand of this build, read outside a browser. */
  async function readBrand() {
    const { module } = await runnerImport<typeof import('../../src/config/brand.ts')>('/src/config/brand.ts', {
      root: config.root,
      resolve: { alias: config.resolve.alias },
      define: { 'import.meta.env': JSON.stringify(config.env), 'location.origin': '""' },
    })
    return module.brand
  }

  return {
    name: 'web-manifest',
    apply: 'build',
    configResolved(resolved) {
      config = resolved
    },
    async generateBundle() {
      const { VITE_APP_NAME: name } = config.env
      const { logo } = await readBrand()
      const source = JSON.stringify({
        name,
        short_name: name,
        lang: 'zh-CN',
        start_url: '/',
        display: 'standalone',
        orientation: 'portrait-primary',
        background_color: '#ffffff',
        theme_color: '#ffffff',
        icons: [{ src: `/static/images${logo}`, sizes: '192x192', type: 'image/png' }],
      })
      this.emitFile({ type: 'asset', fileName: 'app.webmanifest', source })
    },
    transformIndexHtml: () => [{ tag: 'link', attrs: { rel: 'manifest', href: '/app.webmanifest' }, injectTo: 'head' }],
  }
}
