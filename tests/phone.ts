import type { Page } from '@playwright/test'
import { test as base, expect } from '@playwright/test'
import { classById, classesIn, classesOnPath, examOf } from '../service/content/catalogue'
import { questionsOf } from '../service/content/pool'
import { provinceByCode, wholeCountry } from '../service/content/regions'
import type { Service } from '../service/server'
import { startService } from '../service/server'
import { User } from '../src/api/user'
import { PLAIN_HOST } from './chromium'
import { Glimpses } from './glimpses'
import type { Visit } from './visits'

/** The folder of the built app. */
export const DIST = process.env.DIST ?? 'dist'

export interface PhoneOptions {
  os: 'android' | 'ios'
  /** As on a real phone in the same network: the browser gives the app no cipher, no locks and no files. */
  isPlainHttp: boolean
  /** The build that the service hands out. */
  dist: string
}

/** Who comes to a page, and how. */
interface Arrival {
  /** One of the sample people; a visitor without. */
  person?: string
  subjectId?: number
  region?: string
  /** The page that lies below, if not the first tab. */
  from?: string
}

/** Runs in the browser: the top page has loaded, and the browser's history has followed the stack. */
function isAtRest() {
  if (!document.querySelector('.page')) return false

  const pages: string[] = history.state?.pages ?? []
  const { route } = examApp.$u
  const hasFollowed = pages.every((address, at) => address === route.getHistoryPage(at + 1 - pages.length)?.address)
    && !route.getHistoryPage(-pages.length)
  return hasFollowed && !!document.querySelector('.page:not(.covered):not([aria-busy=true])')
}

/**
 * Runs in the browser. A journey taps faster than any finger, so each tap, but for the second of a double one,
 * moves on the clock by which the app drops double taps.
 */
function tapAtLeisure() {
  addEventListener('mousedown', ({ detail: clicks }) => {
    if (clicks > 1) return

    const now = performance.now.bind(performance)
    performance.now = () => now() + 2000
  }, true)
}

/** The app on a phone of its own, with a service of its own. Each of its moves waits until the page that it leads to stands. */
export class Phone {
  /** Toasts, and the words of a wait. */
  private readonly notices: Glimpses
  /** The headings of the boxes that tell how a payment went. */
  readonly payOutcomes: Glimpses
  private isWatched = false

  constructor(readonly page: Page, readonly service: Service, readonly os: PhoneOptions['os'], private readonly url = service.url) {
    this.notices = new Glimpses(page, '.notice > [role=status]')
    this.payOutcomes = new Glimpses(page, '[aria-label=支付结果] h2')
  }

  /** Starts the app; on a new iOS phone the consent comes first unless it is given already. */
  async open(address = '', { consents = true, runsAs = 'app' } = {}) {
    if (!this.isWatched) await Promise.all([this.notices.watch(), this.payOutcomes.watch(), this.page.addInitScript(tapAtLeisure)])
    this.isWatched = true
    if (consents) await this.page.addInitScript(() => window === top && localStorage.setItem('welcometk', '"1"'))
    await this.page.goto(`${this.url}/?os=${this.os}&as=${runsAs}${address && `#${address}`}`)
    await this.comeToRest()
  }

  /** The address changes before its page has loaded, and after the page that was left has gone. */
  async comeToRest() {
    await this.page.waitForFunction(isAtRest, undefined, { polling: 10 })
  }

  /** The phone ends the app, and it starts again where it was. */
  async restart() {
    await this.comeToRest()
    await this.page.reload()
    await this.comeToRest()
  }

  /** Follows a link as a page of the app would. */
  async toUrl(link: string, options = {}) {
    await this.page.evaluate(([link, options]) => examApp.$u.route.toUrl(link, { isPreRep: false, ...options }), [link, options] as const)
    await this.comeToRest()
  }

  /** One of the sample people. */
  logIn = (username: string) => this.page.evaluate(async ([login, username]) => {
    const { model } = await examApp.$req.post(login, { username, password: 'Tihaizhou2026' })
    examApp.$cache.setUserInfo(model!)
  }, [User.LOGIN, username] as const)

  /** Makes a subject the chosen one without the choosers, such as 1011; in the whole country, or in a region such as "beijing". */
  standIn(subjectId: number, regionCode = '') {
    const [category, exam] = classesOnPath(classById(subjectId)!.classPath)
    const tids = classesIn(exam.id).map(subject => ({ ...subject, xcounts: questionsOf(subject.id, { region: regionCode }).length }))
    const examClass = { cid: category.id, cname: category.name, sid: exam.id, sname: exam.shortName, isCollege: Number(exam.isCollege), tids }
    const { id, areaCode: code, shortName: name } = provinceByCode(regionCode) ?? wholeCountry
    return this.page.evaluate(({ examClass, index, province }) => {
      examApp.$cache.setExamClass({ ...examClass, tikuType: 'system' }, index)
      examApp.$cache.setProvince(province)
    }, { examClass, index: tids.findIndex(subject => subject.id === subjectId), province: { id, code, name, isShow: examOf(exam.id)!.byRegion } })
  }

  /** Starts the app and goes to a page, past the login and the choosers. */
  async arriveAt(address: string, { person, subjectId, region, from }: Arrival = {}) {
    await this.open(from)
    if (person) await this.logIn(person)
    if (subjectId) await this.standIn(subjectId, region)
    await this.toUrl(address)
  }

  /** The person of a visit, in its subject if it has one. */
  async becomes({ person, subjectId }: Visit) {
    await (person ? this.logIn(person) : this.page.evaluate(() => examApp.$cache.loginOut()))
    if (subjectId) await this.standIn(subjectId)
  }

  /** The page before the user. */
  get top() {
    return this.page.locator('.page:not(.covered)')
  }

  expectNotice = (words: string | RegExp) => this.notices.expect(words)

  /** The panel that plays something outside the app. */
  panel = (name: string) => this.page.getByRole('dialog', { name })

  async pressBack() {
    await this.comeToRest()
    await this.page.evaluate(() => new Promise((heard) => {
      addEventListener('popstate', () => heard(true), { once: true })
      history.back()
    }))
    await this.comeToRest()
  }

  /** The next request to an endpoint never reaches the service. */
  loseNext = (endpoint: string) => this.page.route(`**/${endpoint}`, route => route.abort(), { times: 1 })

  /** The service does what it is asked, but the phone never hears of it. */
  loseNextReply = (endpoint: string) => this.page.route(`**/${endpoint}`, route => route.fetch().then(() => route.abort()), { times: 1 })

  /** Of a page that stays: one that gives way at once may never be seen. */
  async expectAddress(address: string) {
    await expect.poll(() => new URL(this.page.url()).hash, { intervals: [20, 50, 100] }).toBe(`#${address}`)
    await this.comeToRest()
  }
}

export const test = base.extend<PhoneOptions & { phone: Phone, service: Service }>({
  os: ['android', { option: true }],
  isPlainHttp: [false, { option: true }],
  dist: [DIST, { option: true }],
  service: async ({ dist }, use) => {
    const service = await startService({ dist })
    await use(service)
    await service.stop()
  },
  phone: async ({ page, service, os, isPlainHttp }, use) => {
    await use(new Phone(page, service, os, isPlainHttp ? service.url.replace('localhost', PLAIN_HOST) : service.url))
  },
})

export { expect }
