// @vitest-environment node
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { networkInterfaces, tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, it } from 'vitest'
import type { Service } from '../server'
import { startService } from '../server'

/**
 * `secret.txt` will lie here, right beside `dist`, where a path that climbs one folder up would
 * find it.
 */
const folder = mkdtempSync(join(tmpdir(), 'project-'))
const dist = join(folder, 'dist')
let service: Service

beforeAll(async () => {
  mkdirSync(join(dist, 'assets'), { recursive: true })
  writeFileSync(join(folder, 'secret.txt'), 'secret')
  writeFileSync(join(dist, 'index.html'), '<p>app</p>')
  writeFileSync(join(dist, 'assets/page.js'), 'start()')
  writeFileSync(join(dist, 'lesson.mp4'), '0123456789')
  service = await startService({ dist })
})

afterAll(async () => {
  // Stopped first, so that the service no longer uses the folder when it is deleted.
  await service.stop()
  rmSync(folder, { recursive: true })
})

// The file has 10 bytes, at positions 0 to 9, and both ends of a range are included. `-2` means
// the last two, an end of 99 is cut to 9, and a start of 10 lies behind the file. A request for
// two ranges gets the whole file.
it.each([
  ['bytes=2-4', 206, '234', 'bytes 2-4/10'],
  ['bytes=7-', 206, '789', 'bytes 7-9/10'],
  ['bytes=-2', 206, '89', 'bytes 8-9/10'],
  ['bytes=8-99', 206, '89', 'bytes 8-9/10'],
  ['bytes=10-', 416, '', 'bytes */10'],
  ['bytes=0-1,4-5', 200, '0123456789', null],
])('answers the range %s', async (range, ...expected) => {
  const reply = await fetch(`${service.url}/lesson.mp4`, { headers: { range } })
  expect([reply.status, await reply.text(), reply.headers.get('content-range')]).toEqual(expected)
})

it('does not let the app run inline scripts', async () => {
  // Cuts out the one directive about scripts, as others may allow more. Without the header or the
  // directive, the test fails here.
  const scripts = (await fetch(service.url)).headers.get('content-security-policy')!.match(/script-src[^;]*/)![0]
  expect(scripts).not.toMatch(/'unsafe-|\*|data:/)
})

it.each([
  ['/', 'text/html; charset=utf-8'],
  ['/assets/page.js', 'text/javascript; charset=utf-8'],
])('sends %s as %s', async (path, type) => {
  const reply = await fetch(service.url + path)
  expect([reply.status, reply.headers.get('content-type')]).toEqual([200, type])
})

// The slashes are encoded because `fetch` would resolve a plain `/../` itself. A folder, a null
// character, a path below a file and a name of 400 characters make the file system fail in
// different ways, but the answer has to be the same.
it.each([
  '/..%2fsecret.txt', '/..%5csecret.txt', '/assets', '/a%00b', '/index.html/below', `/${'long'.repeat(100)}`,
])('has no file %s', async (path) => {
  expect((await fetch(service.url + path)).status).toBe(404)
})

/**
 * The first IPv4 address that other devices could use. A machine without a network has none, and
 * the test below is skipped.
 */
const neighbour = Object.values(networkInterfaces()).flat().find(address => address?.family === 'IPv4' && !address.internal)

it.runIf(neighbour)('cannot be reached from the network unless a host is set', async () => {
  const fromOutside = ({ url }: Service) => fetch(url.replace('localhost', neighbour!.address))
  // No connection comes about, so `fetch` rejects instead of returning a status.
  await expect(fromOutside(service)).rejects.toThrow()

  // Reaching this second service at the same address shows that the first failure was not due to
  // the address.
  const open = await startService({ dist, host: '0.0.0.0' })
  expect((await fromOutside(open)).ok).toBe(true)
  await open.stop()
})
