import type { Page } from '@playwright/test'

/** As a service may send it that keeps no empty lists and has `null` for each empty field. */
function sparse(value: unknown): unknown {
  if (value === '') return null
  if (typeof value !== 'object' || value === null) return value
  if (Array.isArray(value)) return value.length > 0 ? value.map(sparse) : undefined

  return Object.fromEntries(Object.entries(value).map(([name, field]) => [name, sparse(field)]))
}

/** From now on the service leaves out each empty list, the page of rows around it too, and sends `null` for each empty field. */
export const leaveOutWhatIsEmpty = (page: Page) => page.route('**/service/**', async (route) => {
  const response = await route.fetch()
  if (!response.headers()['content-type']?.includes('json')) return route.fulfill({ response })

  const { model, ...envelope } = await response.json()
  const isBarePage = model?.datas?.length === 0
  return route.fulfill({ response, json: { ...sparse(envelope) as object, model: isBarePage ? null : sparse(model) } })
})
