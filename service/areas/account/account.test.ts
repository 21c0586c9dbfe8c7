/*
 * Tests accounts from registration to deletion: codes by SMS, logins, passwords, merging, files
 * and postal addresses. Most tests send requests to a running service through `service.as`, then
 * compare result codes or look into the tables directly. Codes and captchas are read from the
 * database, and time is skipped either by moving a stored end into the past or by faking the date.
 * The sample people differ in what they own, so a test that changes one often checks that another
 * keeps everything.
 */
import { eq, sql } from 'drizzle-orm'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { Ask, Exam, User, Xuebi } from '@/api'
import type { SmsQuestion } from '@/api/user'
import { ask, upload } from '../../testClient'
import { useService } from '../../testService'
import { DAY } from '../../time'
import { letters } from '../app/tables'
import { cardLine } from '../purchase/cards'
import { findOrder } from '../purchase/orders'
import { grant, rightsTo } from '../purchase/rights'
import { sampleOrder } from '../purchase/samples'
import { searchesLeft } from '../purchase/searchCounts'
import { groupOrders } from '../purchase/tables'
import { newCaptcha } from './captcha'
import { giveFiles } from './files'
import { logIn as beginLogin } from './logins'
import { allowRetrieval } from './newPasswords'
import { mergeInto, personColumns } from './ownership'
import { personCalled } from './people'
import { register } from './registration'
import { HAN, HAN_AT_HOME, LI, SUN, WANG } from './samples'
import type { Somebody } from './tables'
import { captchas, ownedFiles, people, retrievals, smsCodes } from './tables'

/**
 * Must belong to no sample user, because several tests register or bind it.
 */
const FREE_PHONE = '13912345678'
const PASSWORD = 'Another2027'

const service = useService()

beforeEach(() => {
  // Keeps the output quiet and records the calls, which the test of the transaction number relies
  // on.
  vi.spyOn(console, 'log').mockReturnValue()
})

function captcha() {
  // The row must exist before its text can be read, hence the order of these two lines. The lower
  // case and the blank at the end show that neither matters when a captcha is typed in.
  const captchaToken = newCaptcha(service.db)
  return { captchaToken, inputCode: `${service.rows(captchas).at(-1)!.text.toLowerCase()} ` }
}

/**
 * A code for binding is asked for by a logged-in user, here SUN, and the others without a login.
 */
const askForCode = (module: SmsQuestion['module'], phone: string) =>
  service.as(module === 'bind' ? SUN.userName : undefined)(User.GET_SMSVERIF_CODE, { module, phone, ...captcha() })

async function proof(module: SmsQuestion['module'], phone: string) {
  await askForCode(module, phone)
  // Takes the first row for this phone and purpose, so tests that ask repeatedly depend on an
  // older code no longer being found there.
  return { phone, smsVerifCode: service.rows(smsCodes).find(sent => sent.phone === phone && sent.purpose === module)!.code }
}

const codeOf = async (reply: Promise<{ resultCode: string | number }>) => (await reply).resultCode
const logIn = (username: string, password: string) => codeOf(service.as()(User.LOGIN, { username, password }))

/** Number of rows that refer to the person, by table and column. */
const holdings = (uid: number) => Object.fromEntries(personColumns(service.db).map(({ table, column }) => [
  `${table}.${column}`,
  service.db.all(sql`select 1 from ${sql.identifier(table)} where ${sql.identifier(column)} = ${uid}`).length,
]))

it('keeps only the newest files of each guest, but every file of a user with a phone', () => {
  const [one, other] = [register({}, service.db), register({ carrierId: 'played', phone: FREE_PHONE }, service.db)]
  // Each file has 0.9 GiB, so a few are enough to reach the limit without storing any content. The
  // returned list names the files that had to go.
  const give = (name: string, owner: Somebody) => giveFiles([{ name, size: 0.9 * 1024 ** 3 }], owner, service.db)
  for (const name of ['a', 'b', 'c']) expect(give(name, HAN)).toEqual([])
  // The guest's third file, '4', pushes out '1', the oldest: 2.7 GiB would be too much, 1.8 GiB
  // stay. File '2' belongs to the user with a phone and doesn't count towards the guest.
  expect([give('1', one), give('2', other), give('3', one), give('4', one)]).toEqual([[], [], [], ['1']])
  expect(service.rows(ownedFiles).map(({ name }) => name)).toEqual(['a', 'b', 'c', '2', '3', '4'])
})

it('accepts a repeated request to bind the same phone, since the first reply may be lost', async () => {
  // HAN needs to be without a phone, or there would be nothing to bind.
  service.db.update(people).set({ phone: null }).where(eq(people.uid, HAN.uid)).run()
  const sent = await proof('bind', FREE_PHONE)
  const bind = (phone = FREE_PHONE) => codeOf(service.as(HAN.userName)(User.BIND_PHONE, { ...sent, phone }))
  // The second call succeeds with a used code because the phone is already the account's own.
  // Another phone is refused.
  expect([await bind(), await bind(), await bind('13900000000')]).toEqual(['SUCCESS', 'SUCCESS', 'PHONE_ERROR'])
})

describe('a code by SMS', () => {
  const registerWith = (fields: { phone: string, smsVerifCode: string }, password = PASSWORD) =>
    codeOf(service.as()(User.REGISTER, { ...fields, password, tclassId: 0, workerId: 0, pageFrom: '' }))

  it('is valid once, for its own phone and purpose', async () => {
    const sent = await proof('register', FREE_PHONE)
    // Neither the wrong phone here nor the wrong purpose below uses up the code, as the success
    // further down shows.
    expect(await registerWith({ ...sent, phone: '13900000000' })).toBe('CODE_ERROR')
    expect(await codeOf(service.as(SUN.userName)(User.BIND_PHONE, sent))).toBe('CODE_ERROR')
    // A password that is refused leaves the code valid, so the user can choose a better one
    // without a new SMS.
    expect(await registerWith(sent, 'weak')).toBe('PASSWORD_ERROR')
    expect(await registerWith(sent)).toBe('SUCCESS')
    expect(await registerWith(sent)).toBe('CODE_ERROR')
  })

  it('cannot be found by many tries, nor by requesting many codes', async () => {
    const sent = await proof('register', FREE_PHONE)
    for (let wrong = 0; wrong < 5; wrong++) await registerWith({ ...sent, smsVerifCode: 'wrong' })
    // After five wrong tries even the right code is refused.
    expect(await registerWith(sent)).toBe('CODE_ERROR')

    // The request inside `proof` was the first, so these four make five and the next is the sixth,
    // which is refused.
    for (let more = 0; more < 4; more++) await askForCode('register', FREE_PHONE)
    expect(await codeOf(askForCode('register', FREE_PHONE))).toBe('SMS_ERROR')
  })

  it('allows only one wrong try after many wrong guesses, and still works for its owner', async () => {
    // Ends the codes at once by moving their time into the past.
    const waitForEnd = () => service.db.update(smsCodes).set({ until: Date.now() - 1 }).run()
    // Three codes with five wrong tries each make fifteen wrong guesses for one phone.
    for (let codes = 0; codes < 3; codes++) {
      const sent = await proof('register', FREE_PHONE)
      for (let wrong = 0; wrong < 5; wrong++) await registerWith({ ...sent, smsVerifCode: 'wrong' })
      waitForEnd()
    }
    const guessedAt = await proof('register', FREE_PHONE)
    await registerWith({ ...guessedAt, smsVerifCode: 'wrong' })
    // One wrong try has now spoilt the code, where a phone without such a past would have four
    // left.
    expect(await registerWith(guessedAt)).toBe('CODE_ERROR')
    // This is the fifth request for the phone, after three in the loop and one above, and so
    // within the number that the test before allows.
    expect(await registerWith(await proof('register', FREE_PHONE))).toBe('SUCCESS')
  })
})

it('sends a code for binding a phone only to users who are logged in or have just found their account', async () => {
  // Stands for somebody who has just proved, without a login, that an account is theirs.
  const { retrieveToken } = allowRetrieval(personCalled(SUN.userName, service.db)!, service.db)
  const ask = (proof: Partial<SmsQuestion>, userName?: string) =>
    codeOf(service.as(userName)(User.GET_SMSVERIF_CODE, { module: 'bind', phone: FREE_PHONE, ...proof }))
  expect([await ask({}), await ask({ retrieveToken: 'none' })]).toEqual(['NOT_LOGIN', 'NOT_LOGIN'])
  expect([await ask({}, LI.userName), await ask({ retrieveToken })]).toEqual(['SUCCESS', 'SUCCESS'])
})

it('ends a login 30 days after its last use', async () => {
  const li = service.as(LI.userName)
  const codes: (string | number)[] = []
  // The days add up, because `Date.now()` is already the faked time in later rounds: the requests
  // come on days 0, 20, 40 and 71. Day 40 works only because day 20 renewed the login. Faking
  // nothing but `Date` lets the network's timers run on.
  for (const days of [0, 20, 20, 31]) {
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + days * DAY })
    codes.push(await codeOf(li(User.USER_HAS_PASS, {})))
  }
  // Comes before the comparison, so that a failure there doesn't leave the faked date to later
  // tests.
  vi.useRealTimers()
  expect(codes).toEqual(['SUCCESS', 'SUCCESS', 'SUCCESS', 'NOT_LOGIN'])
})

describe('a new password', () => {
  it('ends all logins except the one that set it', async () => {
    // Two separate logins of the same person, as on two devices.
    const [here, elsewhere] = [service.as(LI.userName), service.as(LI.userName)]
    await here(User.RETRIEVE_PASSWORD, { ...await proof('retrievePassword', LI.phone), newPassword: PASSWORD })
    expect(await codeOf(here(User.USER_HAS_PASS, {}))).toBe('SUCCESS')
    expect(await codeOf(elsewhere(User.USER_HAS_PASS, {}))).toBe('NOT_LOGIN')
    expect([await logIn(LI.phone, 'Tihaizhou2026'), await logIn(LI.phone, PASSWORD)]).toEqual(['LOGIN_ERROR', 'SUCCESS'])
  })

  it('needs the old password, unless there is none', async () => {
    const sun = service.as(SUN.userName)
    // SUN has a password, so setting one without giving the old is refused; it has to be changed
    // instead.
    expect(await codeOf(sun(User.SETPASSWORD, { password: PASSWORD }))).toBe('PASSWORD_ERROR')
    expect(await codeOf(sun(User.CHANGE_PASSWORD, { password: 'wrong', newPassword: PASSWORD }))).toBe('PASSWORD_ERROR')

    // An account that came through WeChat has no password yet, which is the one case where
    // `SETPASSWORD` needs no other proof.
    const { userName } = register({ weChatId: 'new' }, service.db)
    await service.as(userName)(User.SETPASSWORD, { password: PASSWORD })
    expect(await logIn(userName, PASSWORD)).toBe('SUCCESS')
  })

  // The order taken by default is one of SUN's, paid under the number that the tests below give as
  // the right one.
  const findAccount = (transId: string, orderId = 'ST202600014') => service.as()(User.RETRIEVE_ACCOUNT_STEP1, { orderId, transId })

  it('can be set with the two numbers of a payment, for a short time', async () => {
    const { retrieveToken, username } = (await findAccount('135790')).model!
    const setPassword = () => codeOf(service.as()(User.RETRIEVE_ACCOUNT_STEP2, { retrieveToken, password: PASSWORD }))
    await setPassword()
    expect(await logIn(username, PASSWORD)).toBe('SUCCESS')

    // The same token worked a moment ago, so the refusal can only come from its end.
    service.db.update(retrievals).set({ until: Date.now() - 1 }).run()
    expect(await setPassword()).toBe('TOKEN_ERROR')
  })

  it('needs the transaction number, which is written to the log but not shown on the payment page', async () => {
    const card = { productId: 136, payMethod: 'WXH5', couponId: '', centerAskId: '', siteAskId: '' } as const
    const { payRedirectPage, orderId } = (await service.as(LI.userName)(Ask.SUBMIT, card)).model!
    // Does what the buyer does on the payment page: sends its form with the action to pay.
    const page = await (await fetch(payRedirectPage!, { method: 'POST', body: new URLSearchParams({ action: 'pay' }) })).text()
    // Read after the payment, since the number is looked for in both the page and the log.
    const { transId } = findOrder(orderId, service.db)!
    expect(page).toContain('支付成功')
    expect(page).not.toContain(transId)
    expect(console.log).toHaveBeenCalledWith(expect.stringContaining(transId!))
  })

  it('cannot be set by guessing the two numbers, nor with an order that was not paid in a payment app', async () => {
    // An order without a transaction number must not be matched by an empty one.
    expect(await codeOf(findAccount('', 'ST202600015'))).toBe('ORDER_ERROR')
    // The third guess is the right number without its first digit, so a matching end is not
    // enough. The fifth uses up the tries, and then the right number fails as well.
    for (const guess of ['', '0', '35790', '000001', '000002']) expect(await codeOf(findAccount(guess))).toBe('ORDER_ERROR')
    expect(await codeOf(findAccount('135790'))).toBe('ORDER_ERROR')
  })

  // Each row has the title, the order that is guessed at and the result expected afterwards for
  // the right numbers of SUN's other payment. Only guesses at an order that is the account's alone
  // may lock it; otherwise strangers could keep the owner out.
  it.each([
    ['is refused after five wrong guesses at another payment of the same account', 'ST1', 'ORDER_ERROR'],
    ['can be set after five wrong guesses at a group payment, whose number other people know', 'PT1', 'SUCCESS'],
    ['can be set after five wrong guesses at an order that does not exist', `account ${SUN.uid}`, 'SUCCESS'],
  ])('%s', async (_, orderId, resultCode) => {
    for (const paid of ['ST1', 'PT1']) sampleOrder(paid, cardLine(136), SUN, service.db)
    // This row makes PT1 a group payment, with itself as the head; ST1 stays an ordinary order.
    service.db.insert(groupOrders).values({ orderId: 'PT1', uid: SUN.uid, headOrderId: 'PT1' }).run()
    for (let guess = 0; guess < 5; guess++) await findAccount('wrong', orderId)
    expect(await codeOf(findAccount('135790'))).toBe(resultCode)
  })
})

describe('the data of a user', () => {
  it('is marked by a foreign key in every table that has a uid', () => {
    // Asks SQLite itself for the tables with a `uid` column, so a new table is covered without
    // being listed here.
    const named = service.db.all<{ name: string }>(sql`
      select tables.name from sqlite_schema as tables join pragma_table_info(tables.name) as columns
      where tables.type = 'table' and tables.name != 'people' and columns.name = 'uid'`)
    // A key that does nothing on deletion would leave rows behind or block the deletion, so it
    // doesn't count.
    const followed = personColumns(service.db).filter(({ onDelete }) => onDelete !== 'NO ACTION').map(({ table }) => table)
    // More tables may be followed than have a `uid`, since a person can be referred to under
    // another column name.
    expect(followed).toEqual(expect.arrayContaining(named.map(({ name }) => name)))
  })

  it('is deleted with the account, whose phone can then be registered again', async () => {
    const han = service.as(HAN.userName)
    // Counted beforehand, to show that deleting HAN takes nothing from WANG.
    const others = holdings(WANG.uid)
    expect(await codeOf(han(User.REMOVE_SELF_WITH_CAPTCHA, { ...captcha(), inputCode: 'ZZZZ' }))).toBe('CAPTCHA_ERROR')
    expect(await codeOf(han(User.REMOVE_SELF_WITH_CAPTCHA, captcha()))).toBe('SUCCESS')

    // A set of the counts equal to just 0 means that no column refers to HAN any more.
    expect(new Set(Object.values(holdings(HAN.uid)))).toEqual(new Set([0]))
    expect(holdings(WANG.uid)).toEqual(others)
    expect(await codeOf(askForCode('register', HAN.phone))).toBe('SUCCESS')
  })

  it('includes letters and files, also files uploaded without a login, but no files of other users', async () => {
    const uploadWith = (token?: string) => upload(service.url, '试题.txt', '题', token)
    const tokenOf = (name: string) => beginLogin(personCalled(name, service.db)!, service.db).token
    // One file is uploaded by LI, one without a login and one by WANG.
    const [sent, named, foreign] = await Promise.all([tokenOf(LI.userName), undefined, tokenOf(WANG.userName)].map(uploadWith))
    const li = service.as(LI.userName)
    // The letter names two files that LI didn't upload while logged in. The one without an owner
    // becomes LI's through it, while WANG's stays WANG's.
    await li(Ask.ADD_USER_ASK, { content: '', imgUrls: foreign, fileUrl: named, email: 'li@example.com', subjectName: '' })
    expect(service.rows(letters)).toHaveLength(1)

    await li(User.REMOVE_SELF_WITH_CAPTCHA, captcha())
    // Hence the first two are gone with the account and the third can still be fetched.
    expect(await Promise.all([sent, named, foreign].map(async address => (await fetch(address)).status))).toEqual([404, 404, 200])
    expect(service.rows(letters)).toEqual([])
  })

  it('is moved to the account that has the phone, after the user has agreed to the merge', async () => {
    // HAN gets a WeChat id to bring along and loses the phone, so that WANG's can be bound.
    service.db.update(people).set({ phone: null, weChatId: 'han' }).where(eq(people.uid, HAN.uid)).run()
    const [han, wang] = [service.as(HAN.userName), service.as(WANG.userName)]
    // The two accounts disagree on purpose, to show whose choice survives the merge.
    await han(User.SET_RECEIVE_MKT, { receiveMkt: 'Y' })
    await wang(User.SET_RECEIVE_MKT, { receiveMkt: 'N' })
    const [given, had] = [holdings(HAN.uid), holdings(WANG.uid)]

    const sent = await proof('bind', WANG.phone)
    // Without agreement the reply only names the account that has the phone. The code isn't used
    // up by this, as the next request succeeds with it.
    expect(await han(User.BIND_MERGIN_PHONE, { ...sent, isForce: 0 })).toMatchObject({ resultCode: 'USED', model: { username: WANG.userName } })
    const { token } = (await han(User.BIND_MERGIN_PHONE, { ...sent, isForce: 1 })).extraInfoMap!

    // Rows are moved, not replaced: the account that stays has the sum of both.
    for (const name of ['orders.uid', 'rights.uid', 'answers.uid']) expect(holdings(WANG.uid)[name]).toBe(given[name] + had[name])
    // The new token leads to WANG's account, now with HAN's card and WeChat id but still with
    // WANG's own choice about marketing.
    expect(await ask(service.url, User.GET_USER_INFO, {}, token))
      .toMatchObject({ model: { uid: WANG.uid }, extraInfoMap: { isAskMember: 'true', wxbind: 'Y', receiveMkt: 'N' } })
    expect(await codeOf(han(Xuebi.USER_BALANCE, {}))).toBe('NOT_LOGIN')
    expect(personCalled(HAN.userName, service.db)).toBeUndefined()
  })

  it('includes the free searches of one merged guest, but not of further ones', () => {
    // Three new guests are merged in turn, yet the total is that of LI and one guest. Otherwise
    // the free searches would grow with every guest made for the purpose.
    for (let guests = 0; guests < 3; guests++) mergeInto(personCalled(LI.userName, service.db)!, register({}, service.db), service.db)
    expect(searchesLeft(LI, service.db)).toBe(10)
  })

  it('includes all paid days after a merge when both accounts have bought the same', async () => {
    for (const person of [SUN, LI]) grant({ kind: 'bank', productId: 1011, name: '题库', days: 30 }, person, service.db)
    // SUN binds the phone of LI, so LI's account is the one that stays.
    await service.as(SUN.userName)(User.BIND_MERGIN_PHONE, { ...await proof('bind', LI.phone), isForce: 1 })
    const end = Math.max(...rightsTo('bank', LI, service.db).map(({ until }) => until))
    // The two periods of 30 days follow each other instead of overlapping, which would end after
    // 30. Rounding hides the moments that pass between granting and checking.
    expect(Math.round((end - Date.now()) / DAY)).toBe(60)
  })
})

describe('an address', () => {
  // A complete address that fits together; each case below spoils a single field, so the refusal
  // has only one possible cause.
  const HOME = { provinceId: 110000, cityId: 110100, countyId: 110108, addr: '学院路1号', receiver: '李小雷', phone: LI.phone }

  it.each([
    ['a county of another city', { countyId: 320106 }, 'REGION_ERROR'],
    ['no county in a city that has counties', { countyId: undefined }, 'REGION_ERROR'],
    ['a receiver of blanks only', { receiver: '  ' }, 'ADDRESS_ERROR'],
    ['the id of another user\'s address', { id: HAN_AT_HOME }, 'ADDRESS_ERROR'],
  ])('is refused with %s', async (_, change, resultCode) => {
    expect(await codeOf(service.as(LI.userName)(Exam.SAVE_OR_UPDATE_ADDR, { ...HOME, ...change }))).toBe(resultCode)
  })

  it('becomes the default when the default address is deleted', async () => {
    const han = service.as(HAN.userName)
    await han(Exam.DEL_ADDR, { id: HAN_AT_HOME })
    // HAN has a second address, and it moves up without being chosen.
    expect((await han(Exam.GET_DEFAULT_ADDR, {})).model).toMatchObject({ cityName: '苏州市', isDefault: 1 })
  })

  it('can only be added by its owner, to the owner\'s order', async () => {
    const post = (name: string, orderId: string) => codeOf(service.as(name)(Exam.ADD_ADDRESS, { orderId, userAddressId: HAN_AT_HOME }))
    // Address and order are checked separately: the second call has the right address with SUN's
    // order, the third the right order with HAN's address.
    expect(await post(HAN.userName, 'ST202600002')).toBe('SUCCESS')
    expect(await post(HAN.userName, 'ST202600014')).toBe('ORDER_ERROR')
    expect(await post(SUN.userName, 'ST202600014')).toBe('ADDRESS_ERROR')
  })
})

it('accepts only stock pictures as avatars', async () => {
  const setAvatar = (headImgUrl: string) => codeOf(service.as(LI.userName)(User.UPDATE_HEAD_IMG_URL, { headImgUrl }))
  expect(await setAvatar('https://example.com/watching.png')).toBe('PICTURE_ERROR')
  // The host doesn't matter, because only the path of the stock picture is kept, as the next line
  // shows.
  expect(await setAvatar('https://example.com/static/images/avatar/5.png')).toBe('SUCCESS')
  expect(personCalled(LI.userName, service.db)!.headImg).toBe('/avatar/5.png')
})
