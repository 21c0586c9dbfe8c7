import { beforeEach, expect, it } from 'vitest'
import { readSystemInfo } from '@/shell/system'
import { globalData } from './globalData'
import { addStyle, addUnit, getEleH, getPageRemH, getPx } from './sizes'

beforeEach(() => {
  Object.assign(window, { innerWidth: 375, innerHeight: 800 })
  dispatchEvent(new Event('resize'))
  const phone = { ...readSystemInfo(), statusBarHeight: 24, safeAreaInsets: { top: 24, bottom: 34 } }
  globalData.sysInfo = phone as typeof globalData.sysInfo
})

it('reads a style as a record and writes one as text', () => {
  expect(addStyle(' color: red; font-size:12px;; loose ')).toEqual({ 'color': 'red', 'font-size': '12px' })
  expect(addStyle('background: url(https://example.com/a.png)')).toEqual({ background: 'url(https://example.com/a.png)' })
  expect(addStyle({ backgroundColor: '#fff', zIndex: 2 }, 'string')).toBe('background-color:#fff;z-index:2;')
  expect(addStyle('color:red', 'string')).toBe('color:red')
})

it('gives numbers a unit and leaves lengths that have one', () => {
  expect([addUnit(10), addUnit('10'), addUnit('10rpx'), addUnit(), addUnit(10, 'rpx')])
    .toEqual(['10px', '10px', '10rpx', 'auto', '10rpx'])
})

it('converts lengths into pixels', () => {
  expect([getPx(12.5), getPx('12.5'), getPx('20px'), getPx('20rpx'), getPx('20upx', true)])
    .toEqual([12.5, 12.5, 20, 10, '10px'])
})

it('returns the heights of the bars on the screen, and the height that is left', () => {
  expect([getEleH('top'), getEleH('status'), getEleH('nav'), getEleH('safe', [100]), getEleH('', [], false)])
    .toEqual(['74px', '24px', '50px', '84px', 0])
  expect(getPageRemH()).toBe('692px')
  expect(getPageRemH([100], { nav: false, unit: false })).toBe(692)
})
