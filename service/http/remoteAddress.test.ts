import type { Socket } from 'node:net'
import { expect, it } from 'vitest'
import { remoteAddressOf } from './remoteAddress'

it.each([
  ['10.0.0.2', undefined, true, '10.0.0.2'],
  ['10.0.0.2', '203.0.113.7', false, '10.0.0.2'],
  ['10.0.0.2', '203.0.113.7', true, '203.0.113.7'],
  ['10.0.0.2', 'made up, 203.0.113.7', true, '203.0.113.7'],
  ['::ffff:10.0.0.2', undefined, false, '::ffff:10.0.0.2'],
  ['2001:db8:1:2:3:4:5:6', undefined, false, '2001:db8:1:2'],
  ['2001:db8::5', undefined, false, '2001:db8:0:0'],
])('treats a request from %s, forwarded for %s, behind a proxy: %s, as one from %s', (remoteAddress, forwarded, isBehindProxy, counted) => {
  const socket = { remoteAddress } as Socket
  expect(remoteAddressOf({ headers: { 'x-forwarded-for': forwarded }, socket }, isBehindProxy)).toBe(counted)
})
