import type { Page, Route } from '@playwright/test'

const MOST_ROWS = 10
const AMOUNT = /(price|money|amount)$/i

/** As a service may send it that keeps no empty lists, has `null` for each empty field and amount, and few rows a page. */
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

/** From now on the service leaves out each empty list, the page of rows around it too, and sends `null` for each empty field and amount. */
export const leaveOutWhatIsEmpty = (page: Page) => rewriteReplies(page, ({ model, ...envelope }) => ({
  ...sparse(envelope) as object,
  model: isRecord(model) && model.datas?.length === 0 ? null : sparse(model),
}))

/** Without these nobody can be logged in or invited, and no question drawn: pages of questions, by their ids. */
const NEEDED = /^(datas|token|shareSceneId|invCode|\d+)$/

/** From now on the service succeeds without a model where it would send a single record. */
export const leaveOutRecords = (page: Page) => rewriteReplies(page, ({ model, ...envelope }) =>
  isRecord(model) && !Object.keys(model).some(name => NEEDED.test(name)) ? envelope : { ...envelope, model })
