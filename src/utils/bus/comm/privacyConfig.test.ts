import { beforeEach, expect, it, vi } from 'vitest'
import { globalData } from '@/utils/comm/core/globalData'
import { appConfigHelper } from './appConfigHelper'
import { privacyHelper } from './privacyConfig'

const remote = { desc: '新版', categories: [{ code: 'basic', name: '基本信息', items: [] }] }

beforeEach(() => {
  globalData.pageCash = {}
})

it.each([
  ['the catalogue itself', remote],
  ['a record with it', { configJson: remote }],
  ['a record with its text', { configJson: JSON.stringify(remote) }],
])('takes over %s for the rest of the run', async (_, reply) => {
  vi.spyOn(appConfigHelper, 'getPrivacyParam').mockResolvedValue(reply)
  expect(await privacyHelper.updateConfig()).toEqual(remote)
  expect(privacyHelper.getConfig()).toEqual(remote)
})

it.each([
  ['nothing', {}],
  ['no categories', { configJson: '{"categories":[]}' }],
  ['broken text', { configJson: '{categories' }],
])('stays with the built-in catalogue when the host sends %s', async (_, reply) => {
  vi.spyOn(appConfigHelper, 'getPrivacyParam').mockResolvedValue(reply)
  expect(await privacyHelper.updateConfig()).toBeUndefined()
  expect(privacyHelper.getConfig().categories.map(({ code, items }) => [code, items.length]))
    .toEqual([['basic', 2], ['usage', 10], ['device', 2]])
})
