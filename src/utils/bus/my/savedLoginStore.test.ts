/*
 * Checks which login the phone remembers, and how a scrambled record in the open storage is moved
 * to the protected store or deleted. A map stands in for the protected store, while the open
 * storage is the real localStorage. An empty localStorage therefore shows that both earlier
 * entries are gone.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { secrets } from '@/shell/secrets'
import { storage } from '@/shell/storage'
import { savedLoginStore } from './savedLoginStore'

// jsdom has no database for the protected store
const kept = vi.hoisted(() => new Map<string, unknown>())
vi.mock('@/shell/secrets', () => ({
  secrets: {
    get: async (name: string) => kept.get(name) ?? null,
    // Map.set returns the map, so the result is true, which the store takes as a successful save.
    set: async (name: string, value: unknown) => !!kept.set(name, value),
    remove: async (name: string) => void kept.delete(name),
  },
}))

const LIN = { username: 'linxiaoyu', password: 'Geheim-4711' }

/** Contains {"u":"linxiaoyu","p":"Geheim-4711"}, which is long enough to need a second block of the key. */
const RECORD = {
  v: 1,
  s: 'k3v9x0q2m7a1z5t8',
  d: '4b1713160e13545b5f1c5b525f4b4510151246110c1b7e035e570f584f01520207104c',
}
const NO_TEXT = '5c5c08'
const NO_PASSWORD = '4b1713160e13545b5f461e1140100a101b4d'

/**
 * Writes two entries: the first holds only the name under which the second, the record itself, is
 * stored.
 */
function keepEarlier(record: object) {
  storage.set('Comm.CID', 'a1b2c3d4e5')
  storage.set('a1b2c3d4e5', JSON.stringify(record))
}

beforeEach(() => {
  localStorage.clear()
  kept.clear()
})

it('remembers the last login until its user deletes the account', async () => {
  const lin = { ...LIN, userId: 2 }
  expect(await savedLoginStore.load()).toBeNull()
  await savedLoginStore.save({ username: 'guest', password: 'p', userId: 1 })
  await savedLoginStore.save({ ...lin, username: `${lin.username} ` }) // some keyboards add a blank
  // Without a password nothing is saved, and the login of user 2 stays.
  await savedLoginStore.save({ username: 'nobody', password: '' })
  // The remembered login belongs to user 2, so clearing for user 1 must not remove it.
  await savedLoginStore.clear(1)
  expect(await savedLoginStore.load()).toEqual(lin)
  expect(localStorage).toHaveLength(0)

  await savedLoginStore.clear(2)
  expect(await savedLoginStore.load()).toBeNull()
})

it('moves a login from an earlier version to the protected store', async () => {
  keepEarlier(RECORD)
  expect(await savedLoginStore.load()).toEqual(LIN)
  expect(localStorage).toHaveLength(0)
  expect(await savedLoginStore.load()).toEqual(LIN)
})

// Each of these yields no login, by a failed check or by an error that is caught; the empty
// record, for example, has no digits to match. Loading then deletes both entries, since there is
// nothing to rescue.
it.each([
  ['of an unknown version', { ...RECORD, v: 2 }],
  ['with another salt', { ...RECORD, s: 'another' }],
  ['that contains no login', { ...RECORD, d: NO_TEXT }],
  ['without a password', { ...RECORD, d: NO_PASSWORD }],
  ['that is empty', {}],
])('deletes the record of an earlier version %s', async (_, record) => {
  keepEarlier(record)
  expect(await savedLoginStore.load()).toBeNull()
  expect(localStorage).toHaveLength(0)
})

// Clearing first loads, which moves the earlier login to the protected store. That login has no
// user id, so the check for another user does not stop its removal.
it.each([
  ['a newer login', () => savedLoginStore.save({ username: 'wang', password: 'p' })],
  ['clearing the login', savedLoginStore.clear],
])('leaves nothing from an earlier version after %s', async (_, act) => {
  keepEarlier(RECORD)
  await act()
  expect(localStorage).toHaveLength(0)
  expect(await savedLoginStore.load()).not.toEqual(LIN)
})

// The second load must read the scrambled record again, because the failed save left nothing in
// the protected store.
it('keeps the login from an earlier version if the browser cannot protect passwords', async () => {
  vi.spyOn(secrets, 'set').mockResolvedValue(false)
  keepEarlier(RECORD)
  expect(await savedLoginStore.load()).toEqual(LIN)
  expect(await savedLoginStore.load()).toEqual(LIN)
})
