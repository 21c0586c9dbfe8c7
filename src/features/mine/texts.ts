const KB = 1024
const MB = 1024 * KB

/** Cut to two places, not rounded: what is less than a megabyte never reads "1024KB". */
export function sizeText(bytes: number) {
  if (bytes < KB) return `${bytes}B`

  const [unit, name] = bytes < MB ? [KB, 'KB'] : [MB, 'M']
  return `${Math.floor(bytes / unit * 100) / 100}${name}`
}

export const paragraphsOf = (text = '') => text ? text.replace(/<\/br>|<br\/>/gi, '<br>').split('<br>') : []
