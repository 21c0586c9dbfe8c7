import type { Plugin } from 'vite'

/** Nearly all of a page's script runs at once: told so, the browser compiles it while it still arrives. */
const COMPILE_AHEAD = '//# allFunctionsCalledOnLoad'

/** Shortens the way to a page: scripts come compiled, and the first page's style stands in index.html. */
export const quickStart = (): Plugin => ({
  name: 'quick-start',
  apply: 'build',
  generateBundle: {
    order: 'post', // the hint counts in the first line only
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

      // else a later page would load it again, and it would win over the styles that came in between
      chunk?.viteMetadata?.importedCss.delete(name)
      return `<style>${file.source}</style>`
    }),
  },
})
