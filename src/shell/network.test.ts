import { afterEach, expect, it, vi } from 'vitest'
import { networkType, onNetworkChange } from './network'

const connection = Object.assign(new EventTarget(), { type: 'wifi', effectiveType: '4g' })

function connect(type: string, effectiveType = '4g') {
  Object.assign(connection, { type, effectiveType })
  vi.stubGlobal('navigator', { onLine: type !== 'none', connection })
  connection.dispatchEvent(new Event('change'))
}

afterEach(() => vi.unstubAllGlobals())

it.each([
  ['ethernet', '4g', 'ethernet'],
  ['cellular', '3g', '3g'],
  ['cellular', 'slow-2g', '2g'],
  ['bluetooth', '4g', 'unknown'],
  ['none', '4g', 'none'],
])('calls the connection %s with the speed %s: %s', async (type, speed, known) => {
  connect(type, speed)
  expect(await networkType()).toBe(known)
})

it('reports changes of the type, but not of the speed, until it is stopped', () => {
  connect('wifi')
  const changes: string[] = []
  const stop = onNetworkChange(({ isConnected, networkType }) => changes.push(`${isConnected} ${networkType}`))
  connect('wifi', '3g')
  connect('cellular')
  connect('none')
  dispatchEvent(new Event('offline'))
  stop()
  connect('wifi')
  expect(changes).toEqual(['true 4g', 'false none'])
})

it('the type is unknown if the browser does not tell it, until an event sets one', async () => {
  vi.stubGlobal('navigator', { onLine: true })
  expect(await networkType()).toBe('unknown')
  const onChange = vi.fn()
  const stop = onNetworkChange(onChange)
  dispatchEvent(new CustomEvent('phonenetwork', { detail: '4g' }))
  stop()
  expect(onChange).toHaveBeenCalledWith({ isConnected: true, networkType: '4g' })
  expect(await networkType()).toBe('4g')
})
