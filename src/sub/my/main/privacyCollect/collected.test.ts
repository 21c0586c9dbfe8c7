import { expect, it } from 'vitest'
import type { PrivacyItem } from '@/api/appConfig'
import { cellsOf, passRow } from './collected'

it.each([
  [{ busTypes: ['teach'] }, true],
  [{ busTypes: ['teach'], platforms: ['android'] }, false],
  [{ busTypes: ['guide'], platforms: ['ios'] }, false],
  [{ platforms: ['ios'] }, false],
])('shows the item %j on iOS: %s', (item, isShown) => expect(passRow(item, 'ios')).toBe(isShown))

it.each([
  ['api', 'phone', '138******78', '已收集'],
  ['api', 'headImg', '标题', '已收集'],
  ['api', 'userName', '标题', '未收集'],
  ['api', 'uid', 'uid', '—'],
  ['txt', 'phone', 'phone', '—'],
])('fills the cells of the %s item %s', (contentType, field, content, status) => {
  const item = { title: '标题', contentType, content: field, contentDesc: '' } as PrivacyItem
  expect(cellsOf(item, { uid: 1, phone: '13812345678', headImg: '/avatar/1.png' })).toEqual({ content, status })
})
