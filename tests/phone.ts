import type { Page } from '@playwright/test'
import { test as base, expect } from '@playwright/test'
import { classById, classesIn, classesOnPath, examOf } from '../service/content/catalogue'
import { questionsOf } from '../service/content/pool'
import { provinceByCode, wholeCountry } from '../service/content/regions'
import type { Service } from '../service/server'
import { startService } from '../service/server'
import { User } from '../src/api/user'
import { PLAIN_HOST } from './chromium'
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

/** The app on a phone of its own, with a service of its own. */
export class Phone {
  constructor(readonly page: Page, readonly service: Service, readonly os: PhoneOptions['os'], private readonly url = service.url) {}

  /** Starts the app; on a new iOS phone the consent comes first unless it is given already. */
  async open(address = '', { consents = true, runsAs = 'app' } = {}) {
    if (consents) await this.page.addInitScript(() => window === top && localStorage.setItem('welcometk', '"1"'))
    await this.page.goto(`${this.url}/?os=${this.os}&as=${runsAs}${address && `#${address}`}`)
    await this.page.locator('.page:visible').first().waitFor() // the login may have covered the first page already
  }

  /** Follows a link as a page of the app would. */
  toUrl = (link: string, options = {}) =>
    this.page.evaluate(([link, options]) => examApp.$u.route.toUrl(link, { isPreRep: false, ...options }), [link, options] as const)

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

  /** A toast, while it is there. */
  notice = (text: string) => this.page.getByRole('status').filter({ hasText: text })

  /** The panel that plays something outside the app. */
  panel = (name: string) => this.page.getByRole('dialog', { name })

  pressBack = () => this.page.evaluate(() => history.back())

  /** The next request to an endpoint never reaches the service. */
  loseNext = (endpoint: string) => this.page.route(`**/${endpoint}`, route => route.abort(), { times: 1 })

  /** The service does what it is asked, but the phone never hears of it. */
  loseNextReply = (endpoint: string) => this.page.route(`**/${endpoint}`, route => route.fetch().then(() => route.abort()), { times: 1 })

  /** The address changes before its page has loaded, so this also waits until the page stands. */
  async expectAddress(address: string) {
    await expect.poll(() => new URL(this.page.url()).hash, { intervals: [20, 50, 100] }).toBe(`#${address}`)
    await expect(this.top.and(this.page.locator('[aria-busy=true]'))).toHaveCount(0)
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
