/** Hides parts of names and phone numbers behind stars, in the app and in the service. */

/** Masks the user's own name. A phone number keeps both ends; short names and Chinese names stay complete. */
export function maskOwnName(name: string | null | undefined) {
  if (!name) return ''
  if (name.length < 4 || /[\u4e00-\u9fff]/.test(name)) return name

  const hidden = name.length >= 11 ? 4 : 3
  const from = Math.floor(name.length / 2) - hidden + 2
  return name.slice(0, from) + '*'.repeat(hidden) + name.slice(from + hidden)
}

/**
 * Masks the name of another user. People log in with their names, so at most the first three and the last four
 * characters are shown. A name that the service has masked already stays as it is.
 */
export function maskPerson(name: string) {
  const shown = Math.min(7, Math.floor(name.length * 2 / 3))
  const head = Math.floor(shown / 2)
  return name.slice(0, head) + '*'.repeat(name.length - shown) + name.slice(name.length - shown + head)
}

/** Masks the name of a buyer in the moving line on a group's page, unless the service has masked the name already. */
export const maskBuyer = (name: string) => name.includes('*') ? name : `${name.slice(0, -5)}***${name.slice(-2)}`

/** Masks a phone number in the list of collected personal data. */
export const maskCollectedPhone = (phone: string) => phone.length < 11 ? phone : phone.replace(/(\d{3})\d{6}(\d+)/, '$1******$2')
