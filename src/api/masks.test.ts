import { expect, it } from 'vitest'
import { maskBuyer, maskCollectedPhone, maskOwnName, maskPerson } from './masks'

it.each([
  ['13812345678', '138****5678'],
  ['wangli', 'wa***i'],
  ['wang', 'w***'],
  ['bob', 'bob'],
  ['wang小明', 'wang小明'],
  ['', ''],
])('shows the user %s as "%s"', (name, shown) => {
  expect(maskOwnName(name)).toBe(shown)
})

it.each([['13812345678', '138****5678'], ['hanmeimei', 'han***mei'], ['wang', 'w**g']])('shows others %s as %s, however often', (name, shown) => {
  expect([maskPerson(name), maskPerson(shown)]).toEqual([shown, shown])
})

it.each([['13812345678', '138123***78'], ['wang', '***ng'], ['李', '***李'], ['ch***ing', 'ch***ing']])('shows the buyer %s as %s', (name, shown) => {
  expect(maskBuyer(name)).toBe(shown)
})

it.each([['13812345678', '138******78'], ['1234567890', '1234567890']])(
  'shows the phone %s as %s',
  (phone, shown) => expect(maskCollectedPhone(phone)).toBe(shown),
)
