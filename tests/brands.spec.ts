import { exec } from 'node:child_process'
import { promisify } from 'node:util'
import { LI } from '../service/areas/account/samples'
import { smsCodes } from '../service/areas/account/tables'
import { answers } from '../service/areas/paper/tables'
import { orders } from '../service/areas/purchase/tables'
import type { SiteId } from '../src/api/sites'
import { Pages } from '../src/config/pages'
import { patience } from './machine'
import { payByWeChat } from './paying'
import type { Phone } from './phone'
import { expect, test } from './phone'
import { agree, button, buttonWith, go, path, tabButton } from './taps'

const NUMBER = '13912345678'

const consent = (phone: Phone) => phone.panel('服务协议与隐私政策').getByRole('button', { name: '同意', exact: true }).click()

type Login = (phone: Phone) => Promise<void>

async function byCarrier(phone: Phone) {
  await phone.panel('运营商').getByRole('checkbox', { name: '我已阅读并同意' }).click()
  await phone.panel('运营商').getByRole('button', { name: '本机号一键登录' }).click()
}

const pastCarrier = (logIn: Login): Login => async (phone) => {
  await phone.panel('运营商').getByRole('button', { name: '其他登录方式' }).click()
  await logIn(phone)
}

async function byPassword(phone: Phone) {
  await phone.top.getByLabel('手机号/账号').fill(LI.userName)
  await phone.top.getByLabel('密码', { exact: true }).fill('Tihaizhou2026')
  await agree(phone)
  await phone.top.getByRole('button', { name: '登录', exact: true }).click()
}

async function byWeChat(phone: Phone) {
  await agree(phone)
  await buttonWith(phone, '微信快捷登录').click()
  await phone.panel('微信').getByRole('button', { name: '同意' }).click()
}

async function byWeChatAndPhone(phone: Phone) {
  await byWeChat(phone)
  await phone.top.getByPlaceholder('请输入手机号码').fill(NUMBER)
  await buttonWith(phone, '获取验证码').click()
  await phone.expectNotice('短信发送成功')
  await phone.top.getByLabel('短信验证码').fill(phone.service.rows(smsCodes).at(-1)!.code)
  await buttonWith(phone, '确认提交').click()
}

/** The two ways to buy a locked paper: the button in the dialog, the page that it opens, the button there, and the right that is bought. */
const MEMBERSHIP = { offer: '购买题库', page: Pages.MEMBERSHIP, buy: '立即购买', kind: 'bank' }
const PRODUCT = { offer: '购买试卷', page: Pages.PRODUCT, buy: '立即开通', kind: 'paper' }

interface Brand {
  settings: { form: string, name: string, appId?: number, examId?: number }
  /** Set if the first page does not show the name of the app. */
  isNameless?: boolean
  /** The buttons that lead from the tab 刷题 to a question bank. `home` is the page of this bank. */
  road: string[]
  home: string
  logIn: Login
  shop: typeof MEMBERSHIP
  /** The name of the coins. Set if the brand is tested on iOS. */
  coins?: string
  /** Whether the brand also runs as a mini-program. */
  isMiniProgram?: boolean
  /** Whether the question banks belong to a region, and maybe to a school there. */
  isLocal?: boolean
}

const [EXAM, SUBJECT] = ['二级建造师', '建设工程施工管理']
const COMMON_ROAD = [EXAM, '下一步', SUBJECT]

const BRANDS: Record<SiteId, Brand[]> = {
  1: [
    {
      settings: { form: 'tkpt', name: '题海舟题库' },
      road: COMMON_ROAD,
      home: Pages.BANK_HOME,
      logIn: byWeChat,
      shop: MEMBERSHIP,
      coins: '学币',
    },
    {
      settings: { form: 'tkptmj', name: '题海舟题库' },
      isNameless: true,
      road: COMMON_ROAD,
      home: Pages.BANK_TAB,
      logIn: byWeChat,
      shop: MEMBERSHIP,
    },
    {
      settings: { form: 'tkxcx', name: '题海舟题库' },
      isMiniProgram: true,
      road: [EXAM],
      home: Pages.BANK_TAB,
      logIn: byWeChat,
      shop: MEMBERSHIP,
    },
  ],
  34: [
    {
      settings: { form: 'stpt', name: '锦帆册', appId: 166666 },
      road: [EXAM],
      home: Pages.BANK_TAB,
      logIn: byWeChatAndPhone,
      shop: MEMBERSHIP,
    },
    {
      settings: { form: 'jfctkpt', name: '锦帆册社工', appId: 166736 },
      isMiniProgram: true,
      road: [EXAM],
      home: Pages.BANK_TAB,
      logIn: byWeChatAndPhone,
      shop: PRODUCT,
    },
  ],
  48: [
    {
      settings: { form: 'stpt', name: '墨川自考' },
      isLocal: true,
      road: ['下一步', '工程管理', SUBJECT],
      home: Pages.BANK_TAB,
      logIn: byCarrier,
      shop: MEMBERSHIP,
    },
  ],
  49: [
    {
      settings: { form: 'stpt', name: '墨川专升本', examId: 101 },
      isLocal: true,
      road: ['下一步'],
      home: Pages.BANK_TAB,
      logIn: pastCarrier(byPassword),
      shop: MEMBERSHIP,
    },
  ],
  50: [
    {
      settings: { form: 'stpt', name: '墨川医卫' },
      road: [EXAM, SUBJECT],
      home: Pages.BANK_TAB,
      logIn: pastCarrier(byWeChatAndPhone),
      shop: PRODUCT,
    },
  ],
  53: [
    {
      settings: { form: 'stpt', name: '墨川会计', appId: 166854 },
      road: COMMON_ROAD,
      home: Pages.BANK_TAB,
      logIn: byWeChat,
      shop: PRODUCT,
      coins: '墨川币',
    },
  ],
}

let built: Brand['settings'] | undefined

async function build(site: string, settings: Brand['settings']) {
  const folder = 'node_modules/.cache/brand'
  if (built === settings) return folder

  const { form, name, appId, examId } = settings
  const env = {
    ...process.env,
    VITE_SITE_ID: site,
    VITE_APP_PT_TYPE: form,
    VITE_APP_NAME: name,
    VITE_APP_ID: `${appId ?? ''}`,
    VITE_EXAM_CLASS_ID: `${examId ?? ''}`,
  }
  await promisify(exec)(`npx vite build --outDir ${folder}`, { env })
  built = settings
  return folder
}

/** The school, subject and region that the user has chosen. */
const placeOf = ({ page }: Phone) => page.evaluate(() => {
  const { cid, tid } = examApp.$cache.getExamClass()!
  return { school: cid, subject: tid, region: examApp.$cache.getProvince().code }
})

async function payByCoins(phone: Phone, coins: string) {
  await buttonWith(phone, new RegExp(`充值\\d+${coins}`)).click()
  await phone.panel('应用商店').getByRole('button', { name: '购买' }).click()
}

// the builds share one folder, so only one test may run at a time
test.describe.configure({ mode: 'default', timeout: patience(240) })

const withSite = Object.entries(BRANDS).flatMap(([site, brands]) => brands.map(brand => ({ site, ...brand })))

for (const { site, settings, isNameless, road, home, logIn, shop, coins, isMiniProgram, isLocal } of withSite) {
  test.describe(`site ${site} as ${settings.form}`, () => {
    // not by a tag: the tests for iOS would then run, and build, at the same time as those for Android
    test.use({ os: coins ? 'ios' : 'android' })
    test.use({ dist: async ({ }, use) => use(await build(site, settings)) })

    test('lets a new user find a question bank, log in, buy a locked paper and take it', async ({ phone, page, service }) => {
      await phone.open('', { consents: false })
      if (coins) await consent(phone)
      await expect(phone.top.getByText(settings.name)).toHaveCount(isNameless ? 0 : 1)

      await tabButton(phone, '刷题').click()
      await buttonWith(phone, road[0]).first().waitFor() // the tab and the catalogue may first open another page
      if (isLocal) await expect(phone.top.getByText('当前选择：北京')).toBeVisible()
      for (const tap of road) await go(phone, tap)
      await phone.expectAddress(home)
      if (home === Pages.BANK_HOME) await go(phone, '返回')

      await tabButton(phone, '我的').click()
      await buttonWith(phone, '登录 / 注册').click()
      await logIn(phone)
      await phone.expectAddress(Pages.MY_TAB)
      await expect(buttonWith(phone, '登录 / 注册')).toBeHidden()
      const uid = await page.evaluate(() => examApp.$cache.getUserInfo()!.userId)

      await tabButton(phone, '刷题').click()
      await go(phone, '模拟试卷')
      await go(phone, '（三）')
      await buttonWith(phone, '考试模式').click()
      await page.getByRole('button', { name: shop.offer }).click()
      await expect.poll(() => path(phone)).toBe(shop.page)
      await buttonWith(phone, shop.buy).click()
      await (coins ? payByCoins(phone, coins) : payByWeChat(phone))

      await buttonWith(phone, '考试模式').click()
      await phone.top.getByText('字体大小').waitFor() // the first paper opens with the settings panel
      await phone.pressBack()
      await phone.top.getByRole('radio').first().click()
      await phone.pressBack()
      await buttonWith(phone, '交卷退出').click()

      await expect.poll(() => service.rows(answers)).toContainEqual(expect.objectContaining({ uid, answer: ['A'] }))
      expect(service.rows(orders).at(-1)).toMatchObject({ uid, status: 'PAYED', lines: [{ kind: shop.kind }] })
      if (!isLocal) return

      const bought = await placeOf(phone)
      await phone.toUrl(Pages.REGIONS)
      await button(phone, '海南').click()
      for (const tap of road) await go(phone, tap)
      expect(await placeOf(phone)).not.toEqual(bought)
      await phone.toUrl(Pages.MY_BANKS)
      await go(phone, '到期：')
      await phone.expectAddress(home)
      expect(await placeOf(phone)).toEqual(bought)
    })

    if (!isMiniProgram) return

    test.describe('in WeChat on an iPhone', () => {
      test.use({ os: 'ios' })

      test('asks a new user for consent, and then opens the question banks from another tab', async ({ phone }) => {
        await phone.open('', { consents: false, runsAs: 'xcx' })
        await consent(phone)
        await tabButton(phone, '我的').click()
        await buttonWith(phone, '登录 / 注册').waitFor()
        await tabButton(phone, '刷题').click()
        await buttonWith(phone, road[0]).first().waitFor()
      })
    })
  })
}
