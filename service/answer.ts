import type { Endpoint, Envelope, Fields } from '@/api/endpoint'
import { ownerOf } from './accounts'
import type { Person, State } from './state'

/** How an answer says no; the app receives the code and the message. */
export class Refusal extends Error {
  constructor(readonly code: string, message: string, readonly model?: unknown) {
    super(message)
  }
}

export function refuse(code: string, message = '', model?: unknown): never {
  throw new Refusal(code, message, model)
}

/** One request, as its answer sees it. */
export class Call {
  /** What the model travels in. An answer may add to it, such as `extraInfoMap`. */
  readonly envelope: Envelope & Fields = { resultCode: 'SUCCESS', resultMsg: '' }

  constructor(
    readonly state: State,
    /** Address of this service as the phone sees it, for links and pictures. */
    readonly origin: string,
    readonly token = '',
    /** The phone that asks. */
    readonly deviceId = '',
  ) {}

  /**
   * Who asks, if somebody is logged in. An expired login is refused here and not sooner:
   * what is the same for everybody, and the login itself, works with an old token too.
   */
  get visitor(): Person | undefined {
    if (!this.token) return undefined
    return ownerOf(this.token, this.state) ?? refuse('NOT_LOGIN', '登录已失效')
  }

  /** Who asks; without a login the answer is NOT_LOGIN. */
  get user(): Person {
    return this.visitor ?? refuse('NOT_LOGIN', '请先登录')
  }
}

type Handler<Ask, Reply> = (ask: Ask, call: Call) => Reply | null | Promise<Reply | null>

const handlers = new Map<string, Handler<never, unknown>>()

/** Paths come with and without a slash in front. */
export const plainPath = (path: string) => path.replace(/^\/+/, '')

/** Says what the service answers at an endpoint: the handler gives the model, or refuses. */
export function answer<Ask, Reply>(endpoint: Endpoint<Ask, Reply>, handler: Handler<Ask, Reply>) {
  const path = plainPath(endpoint)
  if (handlers.has(path)) throw new Error(`${path} is answered twice`)
  handlers.set(path, handler)
}

/** The model of one endpoint, by its plain path. */
export function modelOf(path: string, ask: unknown, call: Call) {
  const handler = handlers.get(path) ?? refuse('NO_ANSWER', `本地服务还没有这个接口：${path}`)
  return handler(ask as never, call)
}

/** Everything that a request is answered with: the model that the work yields, or its refusal. */
export async function reply({ envelope }: Call, work: () => unknown): Promise<Envelope> {
  try {
    envelope.model = await work()
  } catch (reason) {
    if (!(reason instanceof Refusal)) throw reason // a fault of the service, not an answer
    Object.assign(envelope, { resultCode: reason.code, resultMsg: reason.message, model: reason.model })
  }
  return envelope
}
