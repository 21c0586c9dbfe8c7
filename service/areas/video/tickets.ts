import { createHmac, timingSafeEqual } from 'node:crypto'
import { settings } from '../../settings'
import { HOUR } from '../../time'

/** Long enough for a lesson with its breaks; too short to be worth passing on. */
const HOLDS_FOR = 4 * HOUR

/** A ticket opens one thing until the moment `ts`. */
const signatureOf = (thing: string, ts: number | string) =>
  createHmac('sha256', settings.videoSecret).update(`${thing} ${ts}`).digest('hex')

export function ticketFor(thing: string) {
  const ts = Date.now() + HOLDS_FOR
  return { ts, sign: signatureOf(thing, ts) }
}

export function opens(thing: string, { ts = '', sign = '' }: { ts?: string, sign?: string }) {
  const [given, right] = [Buffer.from(sign), Buffer.from(signatureOf(thing, ts))]
  return Number(ts) >= Date.now() && given.length === right.length && timingSafeEqual(given, right)
}
