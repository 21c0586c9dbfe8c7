import { lte } from 'drizzle-orm'
import { refuse, routes } from '../../http/answer'
import { readJson } from '../../http/protocol'
import { visits } from './tables'

/** Older visits make room for new ones. */
const VISITS = 1000
const LONGEST_RECORD = 8000

routes.post('/stat/module', async (c) => {
  const text = await c.req.text()
  if (text.length > LONGEST_RECORD) refuse('SIZE_ERROR', '记录过长')

  const { call } = c.var
  call.transaction(() => {
    const { id } = call.db.insert(visits).values({ record: readJson(text) }).returning().get()
    call.db.delete(visits).where(lte(visits.id, id - VISITS)).run()
  })
  return c.json({ resultCode: 'SUCCESS' })
})
