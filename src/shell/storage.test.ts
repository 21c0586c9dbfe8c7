/*
 * Checks that the record storage copes with broken text and with a record that does not fit.
 * Nothing here empties `localStorage` between the tests, so each one uses a record name of its
 * own.
 */
import { expect, it, vi } from 'vitest'
import { brokenRecords, storage } from './storage'

it('puts a broken record aside and goes on without it', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  localStorage.setItem('USER_CACHE', '{"USER_INFO":{"tok')
  expect(storage.get('USER_CACHE')).toBeUndefined()
  expect(brokenRecords).toEqual(['USER_CACHE'])
  expect(localStorage.getItem('USER_CACHE_broken')).toBe('{"USER_INFO":{"tok')
})

it('returns false when the storage is full, keeps the new record until the app ends, and leaves the stored one as it was', () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  expect(storage.set('words', '合同')).toBe(true)
  expect(storage.set('words', '合同'.repeat(5_000_000))).toBe(false)
  expect(storage.get('words')).toHaveLength(10_000_000)
  expect(localStorage.getItem('words')).toBe('"合同"')

  // Both copies have to go: if only the large one in memory were dropped, the next read would
  // return the stored "合同".
  storage.remove('words')
  expect(storage.get('words')).toBeUndefined()
})

it('keeps the copies of records that broke earlier', () => {
  vi.spyOn(console, 'error').mockReturnValue()
  // The second text is valid JSON, but a string, so it fails `Array.isArray`.
  for (const text of ['{"first', '"second"']) {
    localStorage.setItem('NOTES', text)
    expect(storage.get('NOTES', Array.isArray)).toBeUndefined()
  }
  expect([localStorage.NOTES_broken, localStorage.NOTES_broken_2]).toEqual(['{"first', '"second"'])
})
