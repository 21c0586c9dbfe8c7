/** Removes all blanks, the blanks at one end or, without a `kind`, the blanks at both ends. */
export function trim(text: string, kind?: 'all' | 'left' | 'right') {
  switch (kind) {
    case 'all': return text.replace(/\s/g, '')
    case 'left': return text.trimStart()
    case 'right': return text.trimEnd()
    default: return text.trim()
  }
}

/** Fits the pictures in an HTML text to the screen, and removes all given widths and heights. */
export const autoImg = (html: string | null | undefined) => (html ?? '')
  .replace(/width=/gi, 'k=')
  .replace(/height=/gi, 'b=')
  .replace(/<img/gi, '$& style="max-width:100%;height:auto;"')

/** Removes all tags and blanks from an HTML text. */
export const replaceHtml = (html: string | null | undefined) => (html ?? '')
  .replace(/<[^>]*>/g, '')
  .replace(/\s/g, '')
  .replaceAll('&nbsp;', '')
