import { and, eq } from 'drizzle-orm'
import type { Context } from 'hono'
import { stream } from 'hono/streaming'
import { Ask } from '@/api'
import type { AiEvent, AiQuestion, ExamAiEvent } from '@/api/ai'
import { AiPath } from '@/api/ai'
import { recommendedFor } from '../../content/aiAnswers'
import type { Asked } from '../../http/answer'
import { answer, refuse, routes } from '../../http/answer'
import { readJson } from '../../http/protocol'
import { aiEvents } from './events'
import { aiReplies } from './tables'

/** Time in ms between two pieces of an answer. */
const PAUSE = 30

const routeOf = (host: string, path: string) => host + path.replace(/\/$/, '')

/** Sends the events of an answer one by one, in the format of `write`. The cost of the answer is stored before the first event. */
function streamAnswer(c: Context<Asked>, question: AiQuestion, token: string, write: (event: AiEvent) => string) {
  const { call } = c.var
  const events = call.transaction(() => aiEvents(question, token, call.db))
  c.header('content-type', 'text/event-stream')
  c.header('cache-control', 'no-store')
  return stream(c, async (out) => {
    for (const event of events) {
      if (out.aborted) return
      await out.write(`data:${write(event)}\n\n`)
      if (event.event === 'send') await out.sleep(PAUSE)
    }
  })
}

routes.post(routeOf('/ai', AiPath.APP_STREAM), async (c) => {
  const { title, ...question } = readJson(await c.req.text()) as AiQuestion
  const inBase64 = (event: AiEvent) => Buffer.from(JSON.stringify(event)).toString('base64')
  return streamAnswer(c, { ...question, title: decodeURIComponent(title) }, c.var.call.token, inBase64)
})

/** Answers the AI's web page, which sends everything in the query, even the token. */
function streamToPage(c: Context<Asked>, titleField: string, spell: (event: AiEvent) => AiEvent | ExamAiEvent = event => event) {
  const { [titleField]: title = '', isRepeat, questionId, token = '' } = c.req.query()
  const question: AiQuestion = { title, isRepeat: isRepeat === '1' ? 1 : 0, questionId: Number(questionId) || 0 }
  return streamAnswer(c, question, token, event => JSON.stringify(spell(event)))
}

routes.get(routeOf('/ai', AiPath.PAGE_STREAM), c => streamToPage(c, 'title'))

routes.get(routeOf('/business', AiPath.EXAM_STREAM), c => streamToPage(c, 'content', (told) => {
  if (told.event === 'send') return { event: 'agent_message', answer: told.content }
  return told.event === 'finish' ? { event: 'message_end' } : told
}))

/** On sites whose AI answers about one exam, the code ends with the id of this exam. */
routes.get(routeOf('/ai', AiPath.RECOMMENDED), (c) => {
  const [examId] = /\d*$/.exec(c.req.query('code') ?? '')!
  return c.json({ resultCode: 'SUCCESS', model: recommendedFor(examId) })
})

answer(Ask.GET_AI_QUESTION, ({ aiQuestionId }, { user, db }) => db
  .select({ id: aiReplies.id, title: aiReplies.title, answer: aiReplies.answer })
  .from(aiReplies)
  .where(and(eq(aiReplies.uid, user.uid), eq(aiReplies.id, Number(aiQuestionId) || 0)))
  .get() ?? refuse('NO_ANSWER', '这条解答不存在或已被删除'))
