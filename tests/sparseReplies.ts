import type { Page, Route } from '@playwright/test'

const MOST_ROWS = 10
const AMOUNT = /(price|money|amount)$/i

/** Removes empty lists, replaces empty texts and all amounts with `null`, and keeps only the first ten rows of a page. */
function sparse(value: unknown, name = ''): unknown {
  if (value === '' || (typeof value === 'number' && AMOUNT.test(name))) return null
  if (typeof value !== 'object' || value === null) return value
  if (Array.isArray(value)) return value.length > 0 ? value.slice(0, name === 'datas' ? MOST_ROWS : undefined).map(row => sparse(row)) : undefined

  return Object.fromEntries(Object.entries(value).map(([name, field]) => [name, sparse(field, name)]))
}

interface Reply {
  model?: unknown
}

const rewriteReplies = (page: Page, rewrite: (reply: Reply) => Reply) => page.route('**/service/**', async (route: Route) => {
  const response = await route.fetch()
  if (!response.headers()['content-type']?.includes('json')) return route.fulfill({ response })

  return route.fulfill({ response, json: rewrite(await response.json()) })
})

const isRecord = (model: unknown): model is { datas?: unknown[] } => typeof model === 'object' && model !== null && !Array.isArray(model)

/** From now on, replies contain no empty lists, and `null` in place of empty texts, amounts and pages without rows. */
export const leaveOutWhatIsEmpty = (page: Page) => rewriteReplies(page, ({ model, ...envelope }) => ({
  ...sparse(envelope) as object,
  model: isRecord(model) && model.datas?.length === 0 ? null : sparse(model),
}))

/** Records with one of these fields are kept, because logins, invitations and questions need them. A number is the id of a question. */
const NEEDED = /^(datas|token|shareSceneId|invCode|\d+)$/

/** From now on, successful replies have no model if it would be a single record. */
export const leaveOutRecords = (page: Page) => rewriteReplies(page, ({ model, ...envelope }) =>
  isRecord(model) && !Object.keys(model).some(name => NEEDED.test(name)) ? envelope : { ...envelope, model })
