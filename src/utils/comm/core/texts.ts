/** "all" takes every blank out; otherwise those at one end or, without a kind, at both. */
export function trim(text: string, kind?: 'all' | 'left' | 'right') {
  switch (kind) {
    case 'all': return text.replace(/\s/g, '')
    case 'left': return text.trimStart()
    case 'right': return text.trimEnd()
    default: return text.trim()
  }
}

/** The HTML with its pictures fitted to the screen, and without given widths and heights. */
export const autoImg = (html: string | null | undefined) => (html ?? '')
  .replace(/width=/gi, 'k=')
  .replace(/height=/gi, 'b=')
  .replace(/<img/gi, '$& style="max-width:100%;height:auto;"')

/** The text alone, without tags and without any blank. */
export const replaceHtml = (html: string | null | undefined) => (html ?? '')
  .replace(/<[^>]*>/g, '')
  .replace(/\s/g, '')
  .replaceAll('&nbsp;', '')
