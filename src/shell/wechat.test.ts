import { beforeEach, expect, it } from 'vitest'
import { panels } from './handOver'
import { pressBackKey } from './stack'
import { storage } from './storage'
import { authorizeWeChat, isWeChatInstalled, launchMiniProgram, shareToWeChat } from './wechat'

const page = { id: 'gh_1', path: 'pages/index?id=1' }
const card = { to: 'chat', title: '一起刷题', picture: '/a.png', miniProgram: { ...page, webUrl: 'https://a.cn' } } as const

beforeEach(() => localStorage.clear())

it('gives a new code for each authorisation, and none when the user refuses', async () => {
  const answers = [authorizeWeChat(), authorizeWeChat()]
  panels[0].answer('allow', '')
  panels[0].answer('refuse', '')
  expect(await Promise.all(answers)).toEqual([expect.stringMatching(/^\w+\.\w+$/), null])
})

it('tells whether the user has sent the card or cancelled', async () => {
  const answers = [shareToWeChat(card), shareToWeChat({ to: 'timeline', title: '', picture: '', url: '', summary: '' })]
  expect(panels[0].details).toMatchObject({ 标题: '一起刷题', 页面: page.path, 备用网址: 'https://a.cn' })
  panels[0].answer('send', '')
  panels[0].answer('cancel', '')
  expect(await Promise.all(answers)).toEqual([true, false])
})

it('the back key refuses, and closes one panel with each press', async () => {
  const answers = [authorizeWeChat(), shareToWeChat(card)]
  pressBackKey()
  expect(panels.map(panel => panel.title)).toEqual(['申请使用你的微信身份登录'])
  pressBackKey()
  expect(await Promise.all(answers)).toEqual([null, false])
})

it('does nothing on a phone without WeChat', async () => {
  storage.set('phone_wechat', false)
  expect(isWeChatInstalled()).toBe(false)
  expect(await Promise.all([authorizeWeChat(), launchMiniProgram(page), shareToWeChat(card)])).toEqual([null, false, false])
  expect(panels).toHaveLength(0)
})
