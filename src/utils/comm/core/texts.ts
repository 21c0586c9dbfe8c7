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

/** The 11 digits of a mobile number such as "+86 138-1234 5678". Returns any other text as it is. */
export function phoneIn(text: string) {
  const plain = text.normalize('NFKC').replace(/[^\w\p{L}+@]/gu, '') // without blanks, dashes, brackets and invisible characters
  return /^(?:(?:\+|00)?86)?(1\d{10})$/.exec(plain)?.[1] ?? text
}

/** The six digits of an SMS code, also from a copied message. Returns a text without six digits in a row as it is. */
export function smsCodeIn(text: string) {
  const plain = text.normalize('NFKC')
  const found = /\b\d{6}\b/.exec(plain) ?? /\d{6}/.exec(plain) // a longer number in the message may be a phone number
  return found?.[0] ?? text
}
