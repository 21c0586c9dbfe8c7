import { eq, lte } from 'drizzle-orm'
import { refuse, routes } from '../../http/answer'
import { readJson } from '../../http/protocol'
import { people } from '../account/tables'
import { visits } from './tables'

/** Number of visits that are kept. Older ones are deleted. */
const VISITS = 1000
const LONGEST_RECORD = 8000

routes.post('/stat/module', async (c) => {
  const text = await c.req.text()
  if (text.length > LONGEST_RECORD) refuse('SIZE_ERROR', '记录过长')

  const { call } = c.var
  const record = readJson(text) as { uid?: unknown } | null
  call.transaction(() => {
    const named = call.db.select().from(people).where(eq(people.uid, Number(record?.uid) || 0)).get()
    const { id } = call.db.insert(visits).values({ uid: named?.uid, record }).returning().get()
    call.db.delete(visits).where(lte(visits.id, id - VISITS)).run()
  })
  return c.json({ resultCode: 'SUCCESS' })
})
