/*
 * Leads a fake `navigator.connection` through a row of network types between `startApp` and
 * `exitApp`, and counts how often the downloads are stopped. Each row gives the types, the
 * expected count and the brand's setting.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { brand } from '@/config/brand'
import { downHelper } from '@/utils/bus/course/downHelper'
import { pubHelper } from './pubHelper'
import { sqliteHelper } from './sqliteHelper'

const connection = Object.assign(new EventTarget(), { type: 'wifi' })

function connect(type: string) {
  connection.type = type
  connection.dispatchEvent(new Event('change'))
}

beforeEach(() => vi.stubGlobal('navigator', { onLine: true, connection }))
afterEach(() => vi.unstubAllGlobals())

it.each([
  ['wifi, cellular', 1, true],
  ['wifi, none, cellular, none, cellular', 1, true],
  ['ethernet, wifi', 0, true],
  ['cellular, wifi', 0, true],
  ['wifi, cellular', 0, false], // for a brand that does not stop downloads
])('on the networks %s, one after another, stops the downloads %i times', async (types, stops, isWatched) => {
  vi.spyOn(brand, 'stopsDownloadsOffWifi', 'get').mockReturnValue(isWatched)
  vi.spyOn(sqliteHelper, 'closeComDB').mockResolvedValue(true)
  const stopAllDown = vi.spyOn(downHelper, 'stopAllDown').mockReturnValue()
  const [first, ...later] = types.split(', ')
  connection.type = first
  pubHelper.startApp()
  // Gives the promise of `networkType()` a turn to store the first type, with which the first
  // change is compared.
  await Promise.resolve()
  later.forEach(connect)
  await vi.dynamicImportSettled()
  expect(stopAllDown).toHaveBeenCalledTimes(stops)

  await pubHelper.exitApp()
  // Goes through Wi-Fi to mobile data once more; the count must stay the same because `exitApp`
  // has removed the listener.
  connect(first)
  connect('cellular')
  await vi.dynamicImportSettled()
  expect(stopAllDown).toHaveBeenCalledTimes(stops)
})
