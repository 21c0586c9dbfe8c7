import { AiPath } from '../src/api/ai'
import { endpoint } from '../src/api/endpoint'
import { Pages } from '../src/config/pages'
import { giveSearches, searchesLeft } from '../service/areas/purchase/searchCounts'
import { LI, ZHAO } from '../service/areas/account/samples'
import type { Phone } from './phone'
import { expect, test } from './phone'

const LOGIN = `${Pages.LOGIN}?isAiCard=1`
const STREAM = endpoint(AiPath.APP_STREAM.replace(/\/$/, ''))

const IN_BANK = '工程施工质量验收的最小单位是'
const RECOMMENDED = '总时差和自由时差有什么区别？'

async function comeBackAs(phone: Phone, username: string, address: string) {
  await phone.logIn(username)
  await phone.pressBack()
  await phone.expectAddress(address)
}

test('the web page asks for a login, answers from the question bank and then in its own words, and keeps both answers', async ({ phone }) => {
  const chat = phone.top.frameLocator('iframe')
  const button = (name: string) => chat.getByRole('button', { name })
  async function send(question: string) {
    await chat.getByRole('textbox').fill(question)
    await button('发送').click()
  }

  await phone.open()
  await phone.toUrl(Pages.AI_WEB_CHAT)
  await send('12345')
  await phone.expectNotice('请输入至少6个关键字')
  await chat.getByRole('textbox').fill('')
  await button(RECOMMENDED).click()
  await button('免费查看').click()
  await phone.expectAddress(LOGIN)
  await phone.top.getByRole('button', { name: '返回' }).click()
  await phone.expectAddress(Pages.AI_WEB_CHAT)
  await button('免费查看').click() // the button is still there after a return without a login
  await phone.expectAddress(LOGIN)
  await comeBackAs(phone, 'lixiaolei', Pages.AI_WEB_CHAT)
  await expect(chat.getByRole('textbox')).toHaveValue(RECOMMENDED)
  await expect(chat.getByRole('article')).toHaveCount(0)
  await button('发送').click()
  await expect(chat.getByRole('article')).toContainText('自由时差也一定为零')

  await send(IN_BANK)
  await expect(chat.getByRole('article').last()).toContainText(/正确答案：.*检验批.*试题解析：/)
  await button('重新作答').click()
  await button('我知道了').click()
  await expect(button('复制')).toHaveCount(3)
  await expect(button('重新作答')).toBeHidden()

  await phone.pressBack() // the address that the frame has opened after the login adds no step to the way back
  await phone.expectAddress(Pages.SEARCH_TAB)
  await phone.restart()
  await phone.top.waitFor()
  await phone.toUrl(Pages.AI_WEB_CHAT)
  await expect(chat.getByRole('article').last()).toContainText(/正确答案：.*这道题考查的是/)
})

test('the chat in the app lets users send a failed question again, and shows them only their own history', async ({ phone, service }) => {
  const turns = phone.top.getByRole('article')
  const button = (name: string) => phone.top.getByRole('button', { name })

  await phone.open()
  await phone.toUrl(Pages.AI_CHAT)
  await button(RECOMMENDED).click()
  await button('免费查看').click()
  await phone.expectAddress(LOGIN)
  await comeBackAs(phone, 'lixiaolei', Pages.AI_CHAT)
  await expect(turns).toContainText('自由时差也一定为零')
  await phone.page.evaluate(() => examApp.$cache.loginOut())
  await phone.toUrl(Pages.ABOUT)
  await phone.pressBack()
  await expect(turns).toContainText('自由时差也一定为零')
  await phone.logIn('lixiaolei')

  service.reply(STREAM, { isLost: true })
  await button('补充问题').click()
  await expect(phone.top.getByRole('textbox')).toHaveValue(RECOMMENDED)
  await button('发送').click()
  await expect(turns.last()).toContainText('抱歉，操作未成功！')
  service.reply(STREAM)
  await expect(phone.top.locator('footer')).toContainText(RECOMMENDED) // ready to be sent again

  await phone.toUrl(LOGIN)
  await phone.expectAddress(LOGIN)
  await comeBackAs(phone, 'zhaomin', Pages.AI_CHAT)
  await expect(turns).toHaveCount(0)
  await button(RECOMMENDED).first().click()
  await expect(turns).toContainText('免费体验次数已用尽')

  await phone.toUrl(LOGIN)
  await phone.expectAddress(LOGIN)
  await comeBackAs(phone, 'lixiaolei', Pages.AI_CHAT)
  await expect(turns).toHaveText([/自由时差也一定为零/, /自由时差也一定为零/])
})

for (const [name, address] of [['the web page', Pages.AI_WEB_CHAT], ['the chat in the app', Pages.AI_CHAT]]) {
  test(`after a purchase, ${name} still has the typed text, and only the chat in the app repeats the refused question by itself`, async ({ phone, service }) => {
    const isInApp = address === Pages.AI_CHAT
    const chat = isInApp ? phone.top : phone.top.frameLocator('iframe')
    const field = chat.getByRole('textbox')
    await phone.arriveAt(address, { person: 'zhaomin' })
    await chat.getByRole('button', { name: RECOMMENDED }).click()
    await expect(chat.getByRole('article')).toContainText('免费体验次数已用尽')
    if (isInApp) await chat.getByRole('button', { name: '请在这里输入问题' }).click()
    await field.fill('下一个问题')
    await chat.getByRole('button', { name: '开通搜题卡' }).click()
    await phone.expectAddress(`${Pages.ORDER}?orderType=Ask&centerAskId=0`)
    giveSearches(10, { remark: '特惠搜题卡' }, ZHAO, service.db)
    await phone.pressBack()
    if (isInApp) await expect(chat.getByRole('article')).toContainText('自由时差也一定为零')
    else await expect(chat.getByRole('article')).toHaveCount(0)
    if (isInApp) await chat.getByRole('button', { name: '下一个问题' }).click()
    await expect(field).toHaveValue('下一个问题')
  })
}

test('keeps a half-typed question after a restart, and sends it with the word that the keyboard is still composing', async ({ phone, page }) => {
  await phone.arriveAt(Pages.AI_WEB_CHAT, { person: 'lixiaolei' })
  const field = phone.top.frameLocator('iframe').getByRole('textbox')
  await field.fill('工程施工')
  await phone.restart()
  await expect(field).toHaveValue('工程施工')

  await phone.toUrl(Pages.AI_CHAT)
  await phone.top.getByRole('button', { name: '请在这里输入问题' }).click()
  await phone.top.getByRole('textbox').fill('工程施工')
  await phone.restart()
  await phone.top.getByRole('button', { name: '工程施工' }).click()
  await expect(phone.top.getByRole('textbox')).toBeFocused()
  const keyboard = await page.context().newCDPSession(page)
  await keyboard.send('Input.imeSetComposition', { text: '质量验收的最小单位是', selectionStart: 10, selectionEnd: 10 })
  await phone.top.getByRole('button', { name: '发送' }).click()
  await expect(phone.top.getByRole('article')).toContainText(IN_BANK)
})

test('keeps the part of an answer that arrived before the web page closed, and offers its question again', async ({ phone, service }) => {
  const chat = phone.top.frameLocator('iframe')
  await phone.arriveAt(Pages.AI_WEB_CHAT, { person: 'lixiaolei', from: Pages.SEARCH_TAB })
  const before = searchesLeft(LI, service.db)
  await chat.getByRole('button', { name: RECOMMENDED }).click()
  await expect(chat.getByRole('article')).toContainText('总时差是')
  await phone.pressBack()
  await phone.expectAddress(Pages.SEARCH_TAB)
  await phone.toUrl(Pages.AI_WEB_CHAT)
  await expect(chat.getByRole('textbox')).toHaveValue(RECOMMENDED)
  await expect(chat.getByRole('article')).toHaveText(/总时差是/)
  await expect(chat.getByRole('article')).not.toContainText('自由时差也一定为零')

  await chat.getByRole('button', { name: '发送' }).click()
  await expect(chat.getByRole('article').last()).toContainText('自由时差也一定为零')
  expect(searchesLeft(LI, service.db)).toBe(before - 1)
})

test('completes an answer while its chat is covered or closed', async ({ phone }) => {
  const ask = (question: string) => phone.top.getByRole('button', { name: question }).click()
  const turns = phone.top.getByRole('article')
  await phone.arriveAt(Pages.AI_CHAT, { person: 'lixiaolei', from: Pages.SEARCH_TAB })
  await ask(RECOMMENDED)
  await phone.toUrl(Pages.ABOUT)
  await phone.pressBack()
  await expect(turns).toContainText('自由时差也一定为零')

  await ask('权责发生制和收付实现制怎么区分？')
  await phone.pressBack()
  await phone.expectAddress(Pages.SEARCH_TAB)
  await phone.toUrl(Pages.AI_CHAT)
  await expect(turns).toHaveText([/自由时差也一定为零/, /企业会计以权责发生制为基础/])
})
