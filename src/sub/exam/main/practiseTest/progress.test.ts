import { expect, it } from 'vitest'
import { progressOf } from './progress'

it.each([
  ['rounds down', { testData: { count: 3, errorCount: 1 }, total: 10 }, 66, 7],
  ['loses nothing to a fraction', { testData: { count: 100, errorCount: 43 }, total: 100 }, 57, 0],
  ['falls back on the known total', { testData: {} }, 0, 40],
  ['leaves no less than none', { testData: { count: 12 }, total: 10 }, 100, 0],
])('the progress %s', (_, statis, accuracy, open) => {
  expect(progressOf(statis, 40)).toMatchObject({ accuracy, open })
})
