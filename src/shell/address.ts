/** The values in an address, by their names. */
export type Query = Partial<Record<string, string>>

type QueryValue = string | number | boolean | null | undefined

/** Only http and https addresses from outside may be opened, played or loaded. */
export const isWebAddress = (url: string) => /^https?:\/\//i.test(url)

/** Returns the text unchanged if it contains a "%" that encodes nothing, as texts from outside may. */
export function decodeText(text: string) {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** Writes names and values as a query, with each value encoded once. Missing values are left out. */
const writeQuery = (fields: Record<string, QueryValue>) => Object.entries(fields)
  .filter(([, value]) => value !== undefined && value !== null)
  .map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`)
  .join('&')

/** Adds fields to the query of a link. */
export function addQuery(link: string, fields: Record<string, QueryValue>) {
  const query = writeQuery(fields)
  return query ? `${link}${link.includes('?') ? '&' : '?'}${query}` : link
}

/** Splits an address of the app into path and query, with each value decoded once. */
export function readAddress(address: string): { path: string, query: Query } {
  const [path, ...rest] = address.split('?')
  const query: Query = {}
  for (const pair of rest.join('?').split('&')) {
    const [name, ...value] = pair.split('=')
    if (name) query[name] = decodeText(value.join('='))
  }
  return { path: path.startsWith('/') ? path : `/${path}`, query }
}
