import type { Envelope } from '@/api/endpoint'

/** Thrown by handlers to refuse a request. The app receives the code and the message, and everything that the handler wrote is undone. */
class Refusal extends Error {
  constructor(readonly code: string, message: string, readonly model?: unknown) {
    super(message)
  }
}

export function refuse(code: string, message = '', model?: unknown): never {
  throw new Refusal(code, message, model)
}

const WRONG_SHAPE = { resultCode: 'PARAM_ERROR', resultMsg: '请求参数有误' }

export const refuseShape = (): never => refuse(WRONG_SHAPE.resultCode, WRONG_SHAPE.resultMsg)

/** Whether JavaScript or the database failed because a value is missing or has the wrong type. */
function isStumble(error: unknown): boolean {
  if (!(error instanceof Error)) return false

  const { code = '' } = error as NodeJS.ErrnoException
  return ['TypeError', 'RangeError', 'SyntaxError', 'URIError'].includes(error.name)
    || /^SQLITE_(MISMATCH|TOOBIG|CONSTRAINT_(NOTNULL|CHECK|FOREIGNKEY))/.test(String(code))
    || isStumble(error.cause)
}

/**
 * The reply for a handler's error. Handlers trust the types of their endpoints, so a body of the wrong shape causes errors such
 * as a TypeError. The app gets a refusal for them; they are logged too, since they may come from a mistake in the handler. Any
 * other error is a fault of the service, and is thrown again.
 */
export function refusalOf(error: unknown, path: string): Envelope {
  if (error instanceof Refusal) return { resultCode: error.code, resultMsg: error.message, model: error.model }
  if (!isStumble(error)) throw error

  console.warn(`${path} failed: the request has the wrong shape, or its handler has a mistake.`, error)
  return WRONG_SHAPE
}
