import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { hideLoading, modals, notice, showLoading, showModal, showToast } from './notice'
import { pressBackKey } from './stack'

beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

it('a toast takes the place of the loading, and the end of the loading leaves it standing', () => {
  showLoading({ title: '请稍等', mask: true })
  showToast({ title: '短信发送成功' })
  hideLoading()
  vi.advanceTimersByTime(1400)
  expect(notice).toMatchObject({ kind: 'toast', text: '短信发送成功', mask: undefined })
  vi.advanceTimersByTime(200)
  expect(notice.kind).toBe('none')
})

it('a forgotten loading ends by itself', () => {
  showLoading({ title: '请稍等', mask: true })
  vi.advanceTimersByTime(120_000)
  expect(notice.kind).toBe('none')
})

it('the back key answers the modal on top, and nothing below it', async () => {
  const below = showModal({ title: '知道了吗？', showCancel: false })
  const top = showModal({ title: '要退出吗？' })
  expect(pressBackKey()).toBe('dealt with')
  expect(await top).toBe(false)
  expect(modals).toHaveLength(1)
  pressBackKey()
  expect(await below).toBe(false) // no yes, even where there is no other answer
})

it('shows one light modal at a time, and the one that gives way is no yes', async () => {
  const first = showModal({ content: 'first', isLight: true })
  void showModal({ content: 'second', isLight: true })
  expect(await first).toBe(false)
  expect(modals.map(({ content }) => content)).toEqual(['second'])
})
