import { RESPONSE_ALREADY_SENT } from '@hono/node-server/utils/response'
import type { Context, Next } from 'hono'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import type { Envelope } from '@/api/endpoint'
import type { Asked } from './answer'
import { pathOnHost, sealed } from './protocol'

/** A script for an endpoint. It runs before the normal reply or replaces it. Fields of an envelope are added to a successful reply. */
export interface Script<Reply = unknown> extends Partial<Envelope<Reply>> {
  /** Time to wait in ms, or a promise to wait for. */
  delay?: number | Promise<unknown>
  /** Whether the connection breaks without a reply. */
  isLost?: boolean
  /** An HTTP status to send instead of an envelope. */
  status?: ContentfulStatusCode
  /** For how many requests the script is used; without a number, for all. */
  times?: number
}

/** Scripted replies by path. Browser tests use them for situations that the service does not create itself. */
export function openScripts() {
  const scripts = new Map<string, Script>()

  function take(path: string): Script {
    const script = scripts.get(path)
    if (!script) return {}

    const { times = Infinity, ...once } = script
    if (times > 1) scripts.set(path, { ...script, times: times - 1 })
    else scripts.delete(path)
    return once
  }

  return {
    set(path: string, script?: Script) {
      if (script) scripts.set(path, script)
      else scripts.delete(path)
    },

    async play(c: Context<Asked>, next: Next) {
      const { delay, isLost, status, ...envelope } = take(pathOnHost(c.req.path))
      await (typeof delay === 'number' ? new Promise(resolve => setTimeout(resolve, delay)) : delay)
      if (isLost) {
        c.env.outgoing.destroy()
        return RESPONSE_ALREADY_SENT
      }
      if (status) return c.text('', status)
      if (!Object.keys(envelope).length) return next()
      return c.json(sealed({ resultCode: 'SUCCESS', resultMsg: '', ...envelope }))
    },
  }
}
