/*
 * Checks that a card waits for the user's consent, first refused and then given. Open questions
 * and hand-over panels are read from the shell's own lists, `modals` and `panels`.
 */
import { flushPromises } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { panels } from '@/shell/handOver'
import { modals } from '@/shell/notice'
import { shareCard } from './shareCard'

it('hands the card to WeChat only after the user has agreed', async () => {
  const refused = shareCard('timeline', { title: '一起刷题' })
  expect(modals[0].content).toBe('即将打开微信分享到朋友圈，是否同意？')
  modals[0].close('cancel')
  expect(await refused).toBe(false)
  expect(panels).toHaveLength(0)

  const agreed = shareCard('chat', { title: '一起刷题', path: 'pages/main/exam/tkIndex/tkIndex' })
  modals[0].close('confirm')
  expect(await agreed).toBe(true)
  // `shareCard` returns without waiting for the hand-over, so the panel may appear only after
  // pending promises have run.
  await flushPromises()
  expect(panels[0].details).toMatchObject({ 标题: '一起刷题', 页面: 'pages/main/exam/tkIndex/tkIndex' })
})
