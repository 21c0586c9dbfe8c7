import { stream } from 'hono/streaming'
import { routes } from '../../http/answer'
import { readJson } from '../../http/protocol'
import type { AiQuestion } from './events'
import { aiEvents, eventLine } from './events'

/** Between two pieces of a text, in milliseconds. */
const PAUSE = 40

/** The AI's answers, event by event. What they cost is written before the first one. */
routes.post('/ai/api/submitAiAskForApp', async (c) => {
  const { call } = c.var
  const { title, ...question } = readJson(await c.req.text()) as AiQuestion
  const events = call.transaction(() => aiEvents({ ...question, title: decodeURIComponent(title) }, call))
  c.header('content-type', 'text/event-stream')
  c.header('cache-control', 'no-store')
  return stream(c, async (out) => {
    for (const event of events) {
      if (out.aborted) return
      await out.write(eventLine(event))
      if (event.event === 'send') await out.sleep(PAUSE)
    }
  })
})
