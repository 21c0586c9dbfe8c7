import { expect, it } from 'vitest'
import { maskBuyer, maskCollectedPhone, maskOwnName, maskPerson } from './masks'

it.each([
  ['13812345678', '138****5678'],
  ['wangli', 'wa***i'],
  ['wang', 'w***'],
  ['bob', 'bob'],
  ['wang小明', 'wang小明'],
  ['', ''],
])('shows users their own name "%s" as "%s"', (name, shown) => {
  expect(maskOwnName(name)).toBe(shown)
})

it.each([['13812345678', '138****5678'], ['hanmeimei', 'han***mei'], ['wang', 'w**g']])('shows the name %s to others as %s, also when it is masked twice', (name, shown) => {
  expect([maskPerson(name), maskPerson(shown)]).toEqual([shown, shown])
})

it.each([['13812345678', '138123***78'], ['wang', '***ng'], ['李', '***李'], ['ch***ing', 'ch***ing']])('shows the name of the buyer %s as %s', (name, shown) => {
  expect(maskBuyer(name)).toBe(shown)
})

it.each([['13812345678', '138******78'], ['1234567890', '1234567890']])(
  'shows the phone %s as %s',
  (phone, shown) => expect(maskCollectedPhone(phone)).toBe(shown),
)
