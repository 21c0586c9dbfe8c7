/** All that an area needs in order to answer. */
import type { HttpBindings } from '@hono/node-server'
import { Hono } from 'hono'
import type { Endpoint } from '@/api/endpoint'
import type { Db } from '../database/connection'
import type { Call } from './call'

export type { Call }
export { refuse, refuseShape } from './refusal'

type Handler<Ask, Result> = (ask: Ask, call: Call) => Result

const handlers = new Map<string, Handler<never, unknown>>()

/** Paths come with and without a slash in front. */
export const plainPath = (path: string) => path.replace(/^\/+/, '')

function register(endpoint: string, handler: Handler<never, unknown>) {
  const path = plainPath(endpoint)
  if (handlers.has(path)) throw new Error(`${path} is answered twice`)
  handlers.set(path, handler)
}

/** Says what the service answers at an endpoint: the handler gives the model, or refuses. It is one transaction. */
export function answer<Ask, Reply>(endpoint: Endpoint<Ask, Reply>, handler: Handler<Ask, Reply | null>) {
  register(endpoint, (ask, call) => call.transaction(() => handler(ask, call)))
}

/** An answer that can't begin before something slow is done, such as the hash of a password. */
export function answerAfter<Ask, Reply, Done>(
  endpoint: Endpoint<Ask, Reply>,
  prepare: (ask: Ask, call: Call) => Promise<Done>,
  handler: (ask: Ask, call: Call, done: Done) => Reply | null,
) {
  register(endpoint, async (ask: Ask, call) => {
    const done = await prepare(ask, call)
    return call.transaction(() => handler(ask, call, done))
  })
}

/** An answer that waits for something, such as a photo to be read. It waits first, and then writes in `call.transaction`. */
export function answerSlowly<Ask, Reply>(endpoint: Endpoint<Ask, Reply>, handler: Handler<Ask, Promise<Reply | null>>) {
  register(endpoint, handler)
}

export const answeredPaths = () => [...handlers.keys()]
export const isAnswered = (path: string) => handlers.has(path)

const chores: ((db: Db) => void)[] = []

/** What falls due by the clock is done before the next answer, whoever asks. Mostly there is nothing, and finding that out must be cheap. */
export const beforeAnswers = (chore: (db: Db) => void) => chores.push(chore)

/** The model of an endpoint that is answered, by its plain path. */
export function modelOf(path: string, ask: unknown, call: Call) {
  const handler = handlers.get(path)!
  for (const chore of chores) call.transaction(() => chore(call.db))
  return handler(ask as never, call)
}

export interface Asked {
  Bindings: HttpBindings
  Variables: { call: Call }
}

/**
 * What is no endpoint: pages, files and streams, each under the path of its host below "/service".
 * A route finds its call in `c.var.call`, may refuse like an answer, and writes in `call.transaction`.
 */
export const routes = new Hono<Asked>()
