/** The values of an address: text, as far as it names them. */
export type Query = Partial<Record<string, string>>

type QueryValue = string | number | boolean | null | undefined

/** Of the addresses that come from outside, only these are opened, played or fetched. */
export const isWebAddress = (url: string) => /^https?:\/\//i.test(url)

/** Text that came from outside may hold a "%" that encodes nothing. */
export function decodeText(text: string) {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** Name and value pairs, each value encoded once; what is missing stays out. */
const writeQuery = (fields: Record<string, QueryValue>) => Object.entries(fields)
  .filter(([, value]) => value !== undefined && value !== null)
  .map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`)
  .join('&')

/** The link with more fields behind it. */
export function addQuery(link: string, fields: Record<string, QueryValue>) {
  const query = writeQuery(fields)
  return query ? `${link}${link.includes('?') ? '&' : '?'}${query}` : link
}

/** An address of the app in its parts, the values decoded once. */
export function readAddress(address: string): { path: string, query: Query } {
  const [path, ...rest] = address.split('?')
  const query: Query = {}
  for (const pair of rest.join('?').split('&')) {
    const [name, ...value] = pair.split('=')
    if (name) query[name] = decodeText(value.join('='))
  }
  return { path: path.startsWith('/') ? path : `/${path}`, query }
}
