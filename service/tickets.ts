import { createHmac, timingSafeEqual } from 'node:crypto'
import { HOUR } from './time'

/** Time in ms for which a ticket is valid: long enough for a lesson with breaks, too short to be worth sharing. */
const HOLDS_FOR = 4 * HOUR

/** Makes and checks tickets for addresses that open without a login. Each ticket opens one thing until the time `ts`. */
export function ticketsSignedWith(secret: string) {
  const signatureOf = (thing: string, ts: number | string) => createHmac('sha256', secret).update(`${thing} ${ts}`).digest('hex')

  function ticketFor(thing: string) {
    const ts = Date.now() + HOLDS_FOR
    return { ts, sign: signatureOf(thing, ts) }
  }

  function opens(thing: string, { ts = '', sign = '' }: { ts?: string, sign?: string }) {
    const [given, right] = [Buffer.from(sign), Buffer.from(signatureOf(thing, ts))]
    return Number(ts) >= Date.now() && given.length === right.length && timingSafeEqual(given, right)
  }

  return { ticketFor, opens }
}
