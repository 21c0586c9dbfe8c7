// @vitest-environment node
import { sql } from 'drizzle-orm'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { Ask, Exam, User } from '@/api'
import type { Endpoint, Fields } from '@/api/endpoint'
import { endpoint } from '@/api/endpoint'
import { logIn, ownerOf } from '../areas/account/logins'
import { personColumns } from '../areas/account/ownership'
import { register } from '../areas/account/registration'
import { letters, visits } from '../areas/app/tables'
import { searches } from '../areas/search/tables'
import { FIRST_ID } from '../database/columns'
import { ask } from '../testClient'
import { useService } from '../testService'
import { answer, answeredPaths, modelOf, refuse } from './answer'
import { Call } from './call'
import { refusalOf } from './refusal'
import { openUploads } from './uploads'

const service = useService()

beforeEach(() => {
  for (const level of ['log', 'warn', 'error'] as const) vi.spyOn(console, level).mockReturnValue()
})

// the logged errors keep the database open, which Windows then can't delete
afterEach(() => vi.clearAllMocks())

/**
 * An endpoint just for this test. It is registered among the real ones, so the run over
 * `answeredPaths` below meets it too.
 */
const WRITE = endpoint<{ end?: string }>('test/write')

answer(WRITE, ({ end }, call) => {
  const write = (kind: string) => call.db.insert(letters).values({ kind, content: '' }).run()
  write('work')
  // The write of 'work' belongs to the transaction that `answer` opens, so a refusal or a fault
  // takes it back. The write of 'try' has to outlast both.
  call.evenIfRefused(() => write('try'))
  if (end === 'refusal') refuse('NO')
  if (end === 'fault') throw new Error('a fault')
})

it.each([
  ['success', ['work', 'try']],
  ['refusal', ['try']],
  ['fault', ['try']],
])('when a request ends in a %s, keeps the writes %j', async (end, kept) => {
  // Counted first, so that letters which are already there stay out of the comparison.
  const before = service.rows(letters).length
  // A fault rejects the request while a refusal fulfils it; `allSettled` lets one test look at
  // both. The end 'success' matches neither condition of the handler, which then simply returns.
  const [{ status }] = await Promise.allSettled([service.as()(WRITE, { end })])
  expect(status).toBe(end === 'fault' ? 'rejected' : 'fulfilled') // the reply to a fault is not an envelope
  expect(service.rows(letters).slice(before).map(({ kind }) => kind)).toEqual(kept)
})

/**
 * `nested(2)` is `[[]]`, so the text is twice as long as it is deep.
 */
const nested = (depth: number) => '['.repeat(depth) + ']'.repeat(depth)

// Two bodies are given as text because an object could not stand for them as easily. In an object
// literal, `__proto__` sets the prototype instead of a field, and `JSON.stringify` would leave it
// out.
it.each<[string, string, Fields | string]>([
  ['a body that is null', User.LOGIN, 'null'],
  ['a record instead of a name', User.LOGIN, { username: { a: 1 }, password: 'a' }],
  ['a number instead of a text', Ask.SEARCH, { keyword: 5, pageNum: 1, pageSize: 10 }],
  ['a page before the first', Ask.SEARCHLOG2, { page: 1, limit: -1 }],
  ['a negative number of questions', Exam.CREATE_EXERCISE_PAPER, { classId: 1011, from: 4, questionCount: -1 }],
  ['a field called __proto__', Ask.SEARCH, '{"keyword":"施工","pageNum":1,"pageSize":10,"__proto__":{}}'],
  ['10,000 nested brackets', Ask.SEARCH, `{"keyword":"施工","pageNum":1,"pageSize":10,"more":${nested(10_000)}}`],
])('refuses %s', async (_, path, body) => {
  expect(await service.as('lixiaolei')(path as Endpoint<Fields | string>, body)).toMatchObject({ resultCode: 'PARAM_ERROR' })
})

/** Makes the database refuse to change or delete the rows of the sample people. */
function protectSamplePeople() {
  for (const { table, column } of personColumns(service.db)) {
    for (const change of ['update', 'delete']) {
      // Aborting makes the offending statement fail, which the test then sees as a fault of that
      // endpoint. The name holds the change, the table and the column, so a table with two such
      // columns gets separate triggers. Rows whose column is null are not covered, since the
      // comparison is then null as well.
      service.db.run(sql.raw(`create trigger "${change} ${table} ${column}" before ${change} on ${table} when old.${column} < ${FIRST_ID}
        begin select raise(abort, '${change} of a row in ${table} that belongs to another user'); end`))
    }
  }
}

const WANGS_BANK = 501
const ODD_VALUES = [undefined, null, true, -1.5, '__proto__', [[]], { a: 1 }]
const IDS_OF_OTHERS = [1, WANGS_BANK, FIRST_ID + 1, [FIRST_ID + 1]]

// The values are wrapped in records because `it.each` would spread an array such as `[[]]` into
// separate arguments.
it.each([...ODD_VALUES, ...IDS_OF_OTHERS].map(value => ({ value })))('neither fails nor changes the data of other users if all fields of a request are $value', async ({ value }) => {
  const { db } = service
  protectSamplePeople()
  const faults: string[] = []
  for (const path of answeredPaths()) {
    // Each path gets a newly registered user, so a handler that ends its user's login or account
    // can't spoil the turn of the next.
    const { token } = logIn(register({}, db), db)
    const call = new Call(db, openUploads(''), service.url, { token, findOwner: () => ownerOf(token, db) })
    // Starting from a resolved promise brings errors thrown at once and rejected promises to the
    // same `catch`. `refusalOf` deals with the first error; only what it throws itself is noted as
    // a fault. The proxy gives the value for any field asked for, so no handler's field names have
    // to be listed.
    await Promise.resolve()
      .then(() => modelOf(path, new Proxy({}, { get: () => value }), call))
      .catch(error => refusalOf(error, path))
      .catch(error => faults.push(`${path}: ${error}`))
  }
  // Compared with an empty list, so that a failure prints the paths and their errors.
  expect(faults).toEqual([])
})

// The last two bodies are both no record, with 2,000 and 20,000 characters. The longer one must be
// refused for its size before its content matters.
it.each([
  ['a visit, which is counted', '{"page":"search"}', 'SUCCESS', 1],
  ['a body that is not a record', 'page', 'PARAM_ERROR', 0],
  ['1000 nested brackets', nested(1000), 'PARAM_ERROR', 0],
  ['a body that is too large', nested(10_000), 'SIZE_ERROR', 0],
])('answers the statistics of visits with the right code for %s', async (_, body, resultCode, kept) => {
  const reply = await fetch(`${service.url}/service/stat/module`, { method: 'POST', body })
  expect(await reply.json()).toMatchObject({ resultCode })
  // Counts all visits, so each case relies on starting without any.
  expect(service.rows(visits)).toHaveLength(kept)
})

// In a plain object used as a lookup, this key would reach the prototype instead of an entry. The
// second request, to another endpoint, shows whether any harm has stayed behind.
it('keeps working after a request with "__proto__" as the phone number', async () => {
  const li = service.as('lixiaolei')
  expect(await li(Exam.CHECK_CODE_SMS, { phone: '__proto__', msgCode: '1', type: 1 })).toMatchObject({ resultCode: 'CODE_ERROR' })
  expect(await ask(service.url, User.PRE_LOGIN, { openCaptcha: true })).toMatchObject({ resultCode: 'SUCCESS' })
})

it('uses only the beginning of a very long search text', async () => {
  // Each keyword has 6 × 50 = 300 characters, so 500 of them make 150,000. The 3,000 that are kept
  // equal the length of ten keywords.
  const keywords = Array<string>(500).fill('施工质量验收'.repeat(50))
  await service.as('lixiaolei')(Ask.SEARCH, { keywords, type: 0, pageNum: 1, pageSize: 10 })
  expect(service.rows(searches).at(-1)!.texts.join('')).toHaveLength(3000)
})
