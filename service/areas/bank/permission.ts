import { eq } from 'drizzle-orm'
import { User } from '@/api'
import { classById } from '../../content/catalogue'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { answer, refuse } from '../../http/answer'
import { dateTime } from '../../time'
import type { Somebody } from '../account/tables'
import { people } from '../account/tables'
import { alsoOpen, mayUse, rightsTo } from '../purchase/rights'

/** Whether the person has bought the subject or its whole exam. With `since`, a purchase that was still valid at that time counts too. */
export function hasBought(classId: number, person: Somebody, db: Db, since?: number) {
  const { classPath = '' } = classById(classId) ?? {}
  return rightsTo('bank', person, db, since).some(({ productId }) => classPath.includes(`-${productId}-`))
}

alsoOpen('bank', hasBought)

/** Opens the banks of college exams to certified students. */
alsoOpen('bank', (classId, { uid }, db) =>
  !!classById(classId)?.isCollege && !!db.select().from(people).where(eq(people.uid, uid)).get()?.isStudent)

export const ownsBank = (classId: number, person: Somebody, db: Db) => mayUse('bank', classId, person, db)

export function checkBank(classId: number, { user, db }: Call) {
  if (ownsBank(classId, user, db)) return

  const { shortName = '' } = classById(classId) ?? {}
  refuse('PERMISSION_ERROR', `${shortName}题库未购买或已到期，购买后即可使用`, { areaId: classId })
}

answer(User.AREA_LIST, (_, { user, db }) => rightsTo('bank', user, db).map(({ productId, until }) => ({
  tclassId: productId,
  tclassPath: classById(productId)?.classPath ?? '',
  endTime: dateTime(until),
})))
