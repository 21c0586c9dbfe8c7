import { format } from 'node:util'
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
  /** Whether the app is opened over plain http, as on a phone in the network. The browser then offers no encryption, locks or private files. */
  isPlainHttp: boolean
  /** The folder with the build that the service delivers. */
  dist: string
}

/** The user who opens a page, and what they have chosen before. */
interface Arrival {
  /** The name of a sample user. Without it, the page is opened by a visitor. */
  person?: string
  subjectId?: number
  region?: string
  /** The address of the page below, if it is not the first tab. */
  from?: string
}

/** Runs in the browser. Whether the top page has loaded, and the browser's history contains the same pages as the app's stack. */
function isAtRest() {
  if (!document.querySelector('.page')) return false

  const pages: string[] = history.state?.pages ?? []
  const { route } = examApp.$u
  const hasFollowed = pages.every((address, at) => address === route.getHistoryPage(at + 1 - pages.length)?.address)
    && !route.getHistoryPage(-pages.length)
  return hasFollowed && !!document.querySelector('.page:not(.covered):not([aria-busy=true])')
}

/**
 * Runs in the browser. Tests tap faster than users, and the app ignores taps that follow each other too fast. So each tap moves
 * the clock of the app forward, except the second tap of a double tap.
 */
function tapAtLeisure() {
  addEventListener('mousedown', ({ detail: clicks }) => {
    if (clicks > 1) return

    const now = performance.now.bind(performance)
    performance.now = () => now() + 2000
  }, true)
}

/** The app on its own phone, with its own service. Each method that opens a page waits until the page has loaded. */
export class Phone {
  /** All toasts and loading texts. */
  private readonly notices: Glimpses
  /** The headings of the dialogs with the result of a payment. */
  readonly payOutcomes: Glimpses
  private isWatched = false

  constructor(readonly page: Page, readonly service: Service, readonly os: PhoneOptions['os'], private readonly url = service.url) {
    this.notices = new Glimpses(page, '.notice[role=status]')
    this.payOutcomes = new Glimpses(page, '[aria-label=支付结果] h2')
  }

  /** Starts the app. If `consents` is false, the app asks for consent first, as on a new iOS phone. */
  async open(address = '', { consents = true, runsAs = 'app' } = {}) {
    if (!this.isWatched) await Promise.all([this.notices.watch(), this.payOutcomes.watch(), this.page.addInitScript(tapAtLeisure)])
    this.isWatched = true
    if (consents) await this.page.addInitScript(() => window === top && localStorage.setItem('welcometk', '"1"'))
    await this.page.goto(`${this.url}/?os=${this.os}&as=${runsAs}${address && `#${address}`}`)
    await this.comeToRest()
  }

  /** Waits until the top page has loaded and the address bar shows it. Both take a moment after a tap. */
  async comeToRest() {
    await this.page.waitForFunction(isAtRest, undefined, { polling: 10 })
  }

  /** Ends the app and starts it again, on the same page. */
  async restart() {
    await this.comeToRest()
    await this.page.reload()
    await this.comeToRest()
  }

  /** Opens a link in the same way as the pages of the app. */
  async toUrl(link: string, options = {}) {
    await this.page.evaluate(([link, options]) => examApp.$u.route.toUrl(link, { isPreRep: false, ...options }), [link, options] as const)
    await this.comeToRest()
  }

  /** Logs in a sample user by name. */
  logIn = (username: string) => this.page.evaluate(async ([login, username]) => {
    const { model } = await examApp.$req.post(login, { username, password: 'Tihaizhou2026' })
    examApp.$cache.setUserInfo(model!)
  }, [User.LOGIN, username] as const)

  /** Chooses a subject by its id, for a region such as "beijing" or for the whole country, without the pages where users do this. */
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

  /** Starts the app and opens a page. The login and the subject are set directly, without their pages. */
  async arriveAt(address: string, { person, subjectId, region, from }: Arrival = {}) {
    await this.open(from)
    if (person) await this.logIn(person)
    if (subjectId) await this.standIn(subjectId, region)
    await this.toUrl(address)
  }

  /** Logs in the user of a visit, or logs out for a visitor, and chooses the subject if there is one. */
  async becomes({ person, subjectId }: Visit) {
    await (person ? this.logIn(person) : this.page.evaluate(() => examApp.$cache.loginOut()))
    if (subjectId) await this.standIn(subjectId)
  }

  /** The page that the user sees. */
  get top() {
    return this.page.locator('.page:not(.covered)')
  }

  expectNotice = (words: string | RegExp) => this.notices.expect(words)

  /** The panel that imitates something outside the app, such as WeChat. */
  panel = (name: string) => this.page.getByRole('dialog', { name })

  async pressBack() {
    await this.comeToRest()
    await this.page.evaluate(() => new Promise((heard) => {
      addEventListener('popstate', () => heard(true), { once: true })
      history.back()
    }))
    await this.comeToRest()
  }

  /** The route stays: when the last one is removed, the browser can hold the next request of the app for ever. */
  private async lose(endpoint: string, isAnswered: boolean) {
    let isLost = false
    await this.page.route(`**/${endpoint}`, async (route) => {
      if (isLost) return route.fallback()

      isLost = true
      if (isAnswered) await route.fetch({ timeout: 0 }) // reading a photo can take more than a minute
      await route.abort()
    })
  }

  /** The next request to this endpoint fails before it reaches the service. */
  loseNext = (endpoint: string) => this.lose(endpoint, false)

  /** The service handles the next request to this endpoint, but its reply is lost. */
  loseNextReply = (endpoint: string) => this.lose(endpoint, true)

  /** Waits for the address of a page that stays open. A page that opens another one at once may never be seen. */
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
    const complaints: string[] = []
    console.warn = console.error = (...words) => complaints.push(format(...words))
    const service = await startService({ dist })
    await use(service)
    await service.stop()
    expect(complaints, 'what the service printed about failed requests').toEqual([])
  },
  phone: async ({ page, service, os, isPlainHttp }, use) => {
    await use(new Phone(page, service, os, isPlainHttp ? service.url.replace('localhost', PLAIN_HOST) : service.url))
    await page.unrouteAll({ behavior: 'ignoreErrors' }) // the page can still wait for replies when its service stops
  },
})

export { expect }
