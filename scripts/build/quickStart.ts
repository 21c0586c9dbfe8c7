import type { Plugin } from 'vite'

/** Tells the browser to compile all functions while the script is still loading, because a page needs most of them at once. */
const COMPILE_AHEAD = '//# allFunctionsCalledOnLoad'

/** Shows pages sooner: scripts are compiled while they load, and index.html contains the styles of the first page. */
export const quickStart = (): Plugin => ({
  name: 'quick-start',
  apply: 'build',
  generateBundle: {
    order: 'post', // browsers read the hint only in the first line
    handler(_, bundle) {
      for (const file of Object.values(bundle)) {
        if (file.type === 'chunk') file.code = `${COMPILE_AHEAD}\n${file.code}`
      }
    },
  },
  transformIndexHtml: {
    order: 'post',
    handler: (html, { bundle, chunk }) => html.replace(/<link rel="stylesheet"[^>]* href="\/([^"]+)">/g, (link, name: string) => {
      const file = bundle?.[name]
      if (file?.type !== 'asset') return link

      // otherwise a later page would load these styles again, and they would override styles loaded in between
      chunk?.viteMetadata?.importedCss.delete(name)
      return `<style>${file.source}</style>`
    }),
  },
})
