/** Everything that an area needs to answer requests. */
import type { HttpBindings } from '@hono/node-server'
import { Hono } from 'hono'
import type { Endpoint } from '@/api/endpoint'
import type { Db } from '../database/connection'
import type { Call } from './call'

export type { Call }
export { refuse, refuseShape } from './refusal'

type Handler<Ask, Result> = (ask: Ask, call: Call) => Result

const handlers = new Map<string, Handler<never, unknown>>()

/** Removes the slash at the beginning, which only some endpoints have. */
export const plainPath = (path: string) => path.replace(/^\/+/, '')

function register(endpoint: string, handler: Handler<never, unknown>) {
  const path = plainPath(endpoint)
  if (handlers.has(path)) throw new Error(`${path} is answered twice`)
  handlers.set(path, handler)
}

/** Registers the handler of an endpoint. The handler runs as one transaction, and returns the model of the reply or refuses. */
export function answer<Ask, Reply>(endpoint: Endpoint<Ask, Reply>, handler: Handler<Ask, Reply | null>) {
  register(endpoint, (ask, call) => call.transaction(() => handler(ask, call)))
}

/** Like `answer`, but first runs `prepare` outside the transaction, for slow work such as hashing a password. */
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

/** Like `answer`, for a handler that has to wait, for example until a photo is read. It waits first, and then writes in `call.transaction`. */
export function answerSlowly<Ask, Reply>(endpoint: Endpoint<Ask, Reply>, handler: Handler<Ask, Promise<Reply | null>>) {
  register(endpoint, handler)
}

export const answeredPaths = () => [...handlers.keys()]
export const isAnswered = (path: string) => handlers.has(path)

const chores: ((db: Db) => void)[] = []

/** Adds a task that runs before every answer and does what is due by then, such as ending old groups. It must be fast when nothing is due. */
export const beforeAnswers = (chore: (db: Db) => void) => chores.push(chore)

/** Runs the handler for a plain path, and returns the model. */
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
 * Routes for everything that is not an endpoint: pages, files and streams, each under its host's path below "/service". Their
 * handlers find the call in `c.var.call`, can refuse like other handlers, and write in `call.transaction`.
 */
export const routes = new Hono<Asked>()
