import { expect, it } from 'vitest'
import { rightsTable } from './rightsTable'

it('lists the known rights in their fixed order, and gives users with a free offer all rights of ordinary users', () => {
  const rights = { 普通用户: { 智能出题: false, 考点练习: true, 陪练: true, 错题集: false }, 限免用户: { 考点练习: false, 智能出题: true } }
  expect(rightsTable(rights).map(Object.values)).toEqual([['考点练习', true, true], ['智能出题', false, true], ['错题集', false, false]])
})

it('shows the usual rights if the service sends none', () => {
  expect(rightsTable({}).filter(({ isNoruser }) => isNoruser).map(({ name }) => name)).toEqual(['学习计划', '每日一练', '每周一测', '测试记录'])
})
