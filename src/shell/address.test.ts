import { expect, it } from 'vitest'
import type { Query } from './address'
import { addQuery, readAddress } from './address'

it.each([
  ['C&D 100%', 'characters that have a meaning in addresses'],
  ['二级建造师 + 实务=?#', 'Chinese, blanks and every separator'],
  ['', 'an empty text'],
])('carries %j through an address unchanged: %s', (text) => {
  const address = addQuery('/sub/souti/main/search/search?source=1', { key: text })
  expect(readAddress(address)).toEqual({ path: '/sub/souti/main/search/search', query: { source: '1', key: text } })
})

it.each<[string, Query, string]>([
  ['/a/b?sname=C&D 100%&sid=7', { 'sname': 'C', 'D 100%': '', 'sid': '7' }, 'a "%" that encodes nothing stays as it is'],
  ['/a/b?url=https://x.cn/?a=1?b=2', { url: 'https://x.cn/?a=1?b=2' }, 'a value may contain "=" and "?"'],
])('reads the outside address %s: %s', (address, query) => {
  expect(readAddress(address).query).toEqual(query)
})
