import type { Envelope } from '@/api/endpoint'

/** How an answer says no; the app receives the code and the message, and what the answer wrote is undone. */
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

/** What language and database say of a value that is missing or of another kind. */
function isStumble(error: unknown): boolean {
  if (!(error instanceof Error)) return false

  const { code = '' } = error as NodeJS.ErrnoException
  return ['TypeError', 'RangeError', 'SyntaxError', 'URIError'].includes(error.name)
    || /^SQLITE_(MISMATCH|TOOBIG|CONSTRAINT_(NOTNULL|CHECK|FOREIGNKEY))/.test(String(code))
    || isStumble(error.cause)
}

/**
 * What the app is told in place of a model. Answers trust the types of their endpoints, so a body of another shape
 * makes them stumble: that is a refusal too. It is logged, since a slip of the answer itself looks the same.
 * Any other error is a fault of the service, and is thrown on.
 */
export function refusalOf(error: unknown, path: string): Envelope {
  if (error instanceof Refusal) return { resultCode: error.code, resultMsg: error.message, model: error.model }
  if (!isStumble(error)) throw error

  console.warn(`${path} refused a body of the wrong shape.`, error)
  return WRONG_SHAPE
}
