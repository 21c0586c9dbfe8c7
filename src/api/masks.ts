/** How people are shown without giving them away, in the app and by the service. What is hidden becomes stars. */

/** Their own account, to users themselves: a phone number keeps both ends, short and Chinese names stay readable. */
export function maskOwnName(name: string | null | undefined) {
  if (!name) return ''
  if (name.length < 4 || /[\u4e00-\u9fff]/.test(name)) return name

  const hidden = name.length >= 11 ? 4 : 3
  const from = Math.floor(name.length / 2) - hidden + 2
  return name.slice(0, from) + '*'.repeat(hidden) + name.slice(from + hidden)
}

/**
 * Somebody else. People log in with their names, so others get only the ends: at most the first three and the last four
 * characters. A name that the service has masked stays as it is.
 */
export function maskPerson(name: string) {
  const shown = Math.min(7, Math.floor(name.length * 2 / 3))
  const head = Math.floor(shown / 2)
  return name.slice(0, head) + '*'.repeat(name.length - shown) + name.slice(name.length - shown + head)
}

/** A buyer in the passing line of a group's page. The service may have hidden the middle already. */
export const maskBuyer = (name: string) => name.includes('*') ? name : `${name.slice(0, -5)}***${name.slice(-2)}`

/** A phone number in the list of what the app has collected; it shows least. */
export const maskCollectedPhone = (phone: string) => phone.length < 11 ? phone : phone.replace(/(\d{3})\d{6}(\d+)/, '$1******$2')
