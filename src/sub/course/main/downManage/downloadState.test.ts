/*
 * Checks the texts, the speed and the order that the list of downloads shows, and how a new entry
 * is merged into a stored row. `row` supplies a complete row, so each case names only the fields
 * that matter to it.
 */
import { expect, it } from 'vitest'
import type { DownloadRow } from '@/features/video/downloads/downloadRows'
import { speedOf, withEntry } from '@/features/video/downloads/downloadRows'
import { formatSize, inTabs, stateText } from './downloadState'

const MEGABYTE = 1024 * 1024

const row = (fields: Partial<DownloadRow>): DownloadRow => ({
  vid: 'a', userId: 1, courseId: 1, chapterId: 1, title: '', duration: 0, fileSize: 0, progress: 0,
  downStatus: 'ready', addDate: '', finishDate: '', isExist: true, ...fields,
})

// A unit applies only above its size, so exactly 1024 bytes are still written in B. Two decimals
// would make "1024.00" or "100.00", longer than five characters, so these get one decimal.
it.each([
  [1024, '1024.0B'],
  [1025, '1.00K'],
  [MEGABYTE, '1024.0K'],
  [100 * MEGABYTE, '100.0M'],
  [1536 * MEGABYTE, '1.50G'],
])('writes %i bytes as %s', (size, text) => {
  expect(formatSize(size)).toBe(text)
})

// A missing file outweighs the status: the first row is finished and still reads as not started.
it.each([
  [{ downStatus: 'finished', isExist: false }, '未开始'],
  [{ downStatus: 'downloading' }, '正在下载'],
  [{ downStatus: 'downloading', fileSize: 1536 }, '1.50K'],
  [{ downStatus: 'waiting' }, '等待下载'],
])('describes %j as %s', (fields, text) => {
  expect(stateText(row(fields))).toBe(text)
})

// From 10 to 12 percent of 100 M is 2 M. A start at 0, the step to 100 and an unknown progress all
// give 0.
it.each([[10, 12, 2], [0, 5, 0], [90, 100, 0], [10, undefined, 0]])('calculates the speed from a progress of %i and then %s percent: %i M per second', (progress, now, megabytes) => {
  expect(speedOf(row({ fileSize: 100 * MEGABYTE, progress }), now)).toBe(megabytes * MEGABYTE)
})

// Compared as texts, '900' would come after '1000', and both tabs would be in the wrong order.
it('sorts by dates that are stored as texts, and lists a video without its file as not downloaded', () => {
  const tabs = inTabs([
    row({ vid: 'old', addDate: '900' }),
    row({ vid: 'gone', addDate: '1000', downStatus: 'finished', isExist: false }),
    row({ vid: 'second', finishDate: '1000', downStatus: 'finished' }),
    row({ vid: 'first', finishDate: '900', downStatus: 'finished' }),
  ])
  expect(tabs.map(rows => rows.map(({ vid }) => vid))).toEqual([['gone', 'old'], ['first', 'second']])
})

// The second entry finishes at 700, but the row keeps 500.
it('keeps the first time at which a download was finished', () => {
  const entry = { vid: 'a', level: 1, title: '', duration: 45, fileSize: 9, progress: 100, status: 'finished', finishDate: 500 } as const
  expect(withEntry(withEntry(row({}), entry), { ...entry, finishDate: 700 }).finishDate).toBe(500)
})
