/** "all" takes every blank out; otherwise those at one end or, without a kind, at both. */
export function trim(text: string, kind?: 'all' | 'left' | 'right') {
  switch (kind) {
    case 'all': return text.replace(/\s/g, '')
    case 'left': return text.trimStart()
    case 'right': return text.trimEnd()
    default: return text.trim()
  }
}

/** The name with its middle hidden; short and Chinese names stay readable. */
export function setUserName(name: string | null | undefined) {
  if (!name) return ''
  if (name.length < 4 || /[\u4e00-\u9fff]/.test(name)) return name

  const hidden = name.length >= 11 ? 4 : 3
  const from = Math.floor(name.length / 2) - hidden + 2
  return name.slice(0, from) + '*'.repeat(hidden) + name.slice(from + hidden)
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
