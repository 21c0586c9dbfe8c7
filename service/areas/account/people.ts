import { eq, or } from 'drizzle-orm'
import type { Db } from '../../database/connection'
import { refuse } from '../../http/answer'
import type { Person, Somebody } from './tables'
import { people } from './tables'

export const FROZEN = '您的账号查看答案异常，已被冻结，请联系客服处理'

export function checkNotFrozen({ isFrozen }: Person) {
  if (isFrozen) refuse('FROZEN_ERROR', FROZEN)
}

/** Finds a person by user name or phone number, since people can log in with both. Some keyboards add a blank to the name. */
export function personCalled(typed: string, db: Db) {
  const name = typed.trim()
  return db.select().from(people).where(or(eq(people.userName, name), eq(people.phone, name))).get()
}

export const changePerson = ({ uid }: Somebody, changes: Partial<Person>, db: Db): Person =>
  db.update(people).set(changes).where(eq(people.uid, uid)).returning().get()

export const ownerOfPhone = (phone: string, db: Db) =>
  db.select().from(people).where(eq(people.phone, phone)).get() ?? refuse('PHONE_ERROR', '该手机号尚未注册')
