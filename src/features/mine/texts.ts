const KB = 1024
const MB = 1024 * KB

/** Further decimals are cut off and not rounded, so a size below 1 MB is never shown as "1024KB". */
export function sizeText(bytes: number) {
  if (bytes < KB) return `${bytes}B`

  const [unit, name] = bytes < MB ? [KB, 'KB'] : [MB, 'M']
  return `${Math.floor(bytes / unit * 100) / 100}${name}`
}

export const paragraphsOf = (text = '') => text ? text.replace(/<\/br>|<br\/>/gi, '<br>').split('<br>') : []
