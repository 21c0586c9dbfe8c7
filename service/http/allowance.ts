import { HOUR } from '../time'
import { refuse } from './refusal'

/** What everybody may use up of something in an hour. */
export function openAllowance(most: number) {
  const used = new Map<string, number>()
  setInterval(() => used.clear(), HOUR).unref()

  return function spend(person: string, amount: number) {
    const total = (used.get(person) ?? 0) + amount
    if (total > most) refuse('BUSY_ERROR', '您提交得太频繁，请稍后再试')
    used.set(person, total)
  }
}
