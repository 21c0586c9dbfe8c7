import { beforeEach, expect, it, vi } from 'vitest'
import { globalData } from '@/utils/comm/core/globalData'
import { appConfigHelper } from './appConfigHelper'
import { privacyHelper } from './privacyConfig'

const remote = { desc: '新版', categories: [{ code: 'basic', name: '基本信息', items: [] }] }

beforeEach(() => {
  globalData.pageCash = {}
})

it.each([
  ['a catalogue', remote],
  ['a catalogue inside a record', { configJson: remote }],
  ['a catalogue as text inside a record', { configJson: JSON.stringify(remote) }],
])('uses %s until the app ends', async (_, reply) => {
  vi.spyOn(appConfigHelper, 'getPrivacyParam').mockResolvedValue(reply)
  expect(await privacyHelper.updateConfig()).toEqual(remote)
  expect(privacyHelper.getConfig()).toEqual(remote)
})

it.each([
  ['nothing', {}],
  ['no categories', { configJson: '{"categories":[]}' }],
  ['broken text', { configJson: '{categories' }],
])('keeps the built-in catalogue when the host sends %s', async (_, reply) => {
  vi.spyOn(appConfigHelper, 'getPrivacyParam').mockResolvedValue(reply)
  expect(await privacyHelper.updateConfig()).toBeUndefined()
  expect(privacyHelper.getConfig().categories.map(({ code, items }) => [code, items.length]))
    .toEqual([['basic', 2], ['usage', 10], ['device', 2]])
})
