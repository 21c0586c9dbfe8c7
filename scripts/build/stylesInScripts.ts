import type { Plugin, Rolldown } from 'vite'

const applying = ({ source }: Rolldown.OutputAsset) =>
  `\n;document.head.appendChild(document.createElement('style')).textContent=${JSON.stringify(String(source))}`

/** A script that loads later brings its style with it: asking for a file costs a slow phone more than reading it. */
export const stylesInScripts = (): Plugin => ({
  name: 'styles-in-scripts',
  apply: 'build',
  enforce: 'post', // the styles are written by then, and the lists of what a page needs are not
  generateBundle(_, bundle) {
    const taken: string[] = []
    for (const chunk of Object.values(bundle)) {
      if (chunk.type !== 'chunk' || chunk.isEntry) continue

      const styles = chunk.viteMetadata!.importedCss
      for (const name of styles) chunk.code += applying(bundle[name] as Rolldown.OutputAsset)
      taken.push(...styles)
      styles.clear()
    }
    for (const name of taken) delete bundle[name]
  },
})
