import type { Plugin, Rolldown } from 'vite'

const applying = ({ source }: Rolldown.OutputAsset) =>
  `\n;document.head.appendChild(document.createElement('style')).textContent=${JSON.stringify(String(source))}`

/** Puts the styles of a page into its script, because on a slow phone a second request takes longer than a larger file. */
export const stylesInScripts = (): Plugin => ({
  name: 'styles-in-scripts',
  apply: 'build',
  enforce: 'post', // after the styles are written, but before the lists of files for each page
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
