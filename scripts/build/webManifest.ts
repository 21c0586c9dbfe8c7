/*
 * Makes the web app installable: a build writes a manifest and two icon files, and the head of the
 * page links to them. The resolved configuration has to be stored first, because the app's name is
 * read from it and the brand is loaded with it. The brand's logo then leads to a picture, from
 * which both icons are drawn.
 */
import type { Plugin, ResolvedConfig } from 'vite'
import { runnerImport } from 'vite'
import { toWidth } from '../../pictures/draw.ts'
import { withCorners } from '../../pictures/scenes.ts'
import { pictures } from '../../pictures/table/index.ts'

const ICON_WIDTH = 512
const LARGE_ICON = 'icon.png'
const SQUARE_ICON = 'icon-square.png'

/** Writes the web manifest: name and icons of the installed app, and that its screen stays upright. */
export function webManifest(): Plugin {
  let config: ResolvedConfig

  /** Reads the brand of this build without a browser. */
  async function readBrand() {
    // The module runs in Node, where Vite's variables and the browser's location do not exist, so
    // both are replaced by fixed values.
    const { module } = await runnerImport<typeof import('../../src/config/brand.ts')>('/src/config/brand.ts', {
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
      // The logo is a key of this table and also the end of an address in the manifest:
      // "/logo.png" would give "/static/images/logo.png", so it has to start with a slash.
      const icon = pictures[logo]
      this.emitFile({ type: 'asset', fileName: LARGE_ICON, source: await toWidth(icon, ICON_WIDTH) })
      this.emitFile({ type: 'asset', fileName: SQUARE_ICON, source: await toWidth(withCorners(icon), ICON_WIDTH) })

      const large = { sizes: `${ICON_WIDTH}x${ICON_WIDTH}`, type: 'image/png' }
      const source = JSON.stringify({
        name,
        short_name: name,
        lang: 'zh-CN',
        start_url: '/',
        display: 'standalone',
        orientation: 'portrait-primary',
        background_color: '#ffffff',
        theme_color: '#ffffff',
        icons: [
          { src: `/static/images${logo}`, sizes: `${icon.width}x${icon.height}`, type: 'image/png' },
          { ...large, src: `/${LARGE_ICON}` },
          { ...large, src: `/${SQUARE_ICON}`, purpose: 'maskable' },
        ],
      })
      this.emitFile({ type: 'asset', fileName: 'app.webmanifest', source })
    },
    transformIndexHtml: () => [
      { tag: 'link', attrs: { rel: 'manifest', href: '/app.webmanifest' }, injectTo: 'head' },
      { tag: 'link', attrs: { rel: 'apple-touch-icon', href: `/${SQUARE_ICON}` }, injectTo: 'head' },
    ],
  }
}
