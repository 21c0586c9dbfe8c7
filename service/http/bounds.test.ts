// @vitest-environment node
import { mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { basename, join } from 'node:path'
import { expect, it } from 'vitest'
import { Ask, Exam, User } from '@/api'
import type { Endpoint, Fields } from '@/api/endpoint'
import { HAN } from '../areas/account/samples'
import { keepLetter } from '../areas/app/letters'
import { letters } from '../areas/app/tables'
import { settings } from '../settings'
import { useService } from '../testService'
import { signBody } from './cipher'
import { openUploads } from './uploads'

const service = useService()

const MB = 1024 * 1024
/**
 * `numbers(3)` is `[1, 2, 3]`.
 */
const numbers = (count: number) => Array.from({ length: count }, (_, at) => at + 1)

// These bodies stay below the limit of 1 MB: 40,000 ids with commas take about 229,000 bytes, and
// the feedback takes 60,000 for its text. The refusals therefore come from checks of the fields,
// not of the whole body.
it.each<[string, string, Fields, string]>([
  ['a list of 40,000 ids', Exam.DELETE_USER_QUESTIONS_BY_IDS, { tikuId: 1, askIdList: numbers(40_000) }, 'PARAM_ERROR'],
  ['a text of 40,000 ids', Exam.GET_AREA_GROUP_COURSE_DETAIL, { courseIds: numbers(40_000).join() }, 'PARAM_ERROR'],
  ['one id 40,000 times', Exam.GET_AREA_GROUP_COURSE_DETAIL, { courseIds: numbers(40_000).fill(1).join() }, 'PARAM_ERROR'],
  ['100,000 words', Exam.SEARCH_EXAM, { keyword: '建 '.repeat(100_000) }, 'SUCCESS'],
  ['feedback as long as a book', Exam.ADD_FEED_BACK_INFO, { description: '长'.repeat(20_000), imgSrcList: [] }, 'SIZE_ERROR'],
])('answers %s', async (_, path, ask, resultCode) => {
  expect(await service.as('hanmeimei')(path as Endpoint<Fields>, ask)).toMatchObject({ resultCode })
})

// A body of nothing but `a` can't be deciphered. DECRYPT_ERROR thus proves that it passed the
// check of its size, and the pairs lie just below and above the limits of 1, 4 and 6 MB.
it.each([
  [User.LOGIN, 0.9, 'DECRYPT_ERROR'],
  [User.LOGIN, 1.1, 'SIZE_ERROR'],
  [Exam.SAVE_USER_TIKU_BY_ASK, 3.9, 'DECRYPT_ERROR'],
  [Ask.GENERALOCR, 5.9, 'DECRYPT_ERROR'],
  [Ask.GENERALOCR, 6.1, 'SIZE_ERROR'],
])('at %s, answers a signed body of %d MB with %s, sent whole or in chunks', async (path, megabytes, resultCode) => {
  const whole = 'a'.repeat(megabytes * MB)
  // The text is sent with its length, so `bodyOf` can refuse it before reading. The stream has no
  // length and has to be counted piece by piece.
  for (const body of [whole, new Blob([whole]).stream()]) {
    // The signature is right, so that it can't be the reason for a refusal. Node's `fetch` demands
    // `duplex` when the body is a stream.
    const request = { method: 'POST', headers: { sign: signBody(whole, settings.signKey) }, body, duplex: 'half' }
    expect(await (await fetch(`${service.url}/service/business/${path}`, request)).json()).toMatchObject({ resultCode })
  }
})

it('deletes the oldest unclaimed files, but no claimed ones and none that are still arriving', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'uploads-'))
  const claimed = new Set<string>()
  // The callback returns a list only if all the files it is given are in `claimed`, and otherwise
  // null.
  const uploads = openUploads(folder, files => files.every(({ name }) => claimed.has(name)) ? [] : null)
  const send = (content: string) => uploads.keep(Buffer.from(content), '.gif', '')
  const address = send('claimed')
  claimed.add(basename(address))
  uploads.claimNamedIn({ imgUrl: address })
  // Stores 502 other files between its two pieces, so that old files are cleared away while this
  // one is still being written.
  async function* slowly() {
    yield Buffer.from('begun ')
    for (const at of numbers(502)) send(`${at}`)
    yield Buffer.from('and ended')
  }
  const { files: [{ path }] } = await uploads.receiveForm(async function* () {
    yield { name: 'file', fileName: 'slow.txt', content: slowly() }
  }())
  // Both pieces must be there, although the file was older than the 502 that came in between.
  expect(readFileSync(path, 'utf8')).toBe('begun and ended')

  const kept = readdirSync(folder, { recursive: true, withFileTypes: true }).filter(file => file.isFile())
  // Besides the slow file, 503 were stored: the claimed one and the 502. With 501 left, at least
  // two must have been deleted.
  expect(kept).toHaveLength(501)
  // This file is the oldest of all, so only its claim can have spared it.
  expect(String(await uploads.read(address))).toBe('claimed')
  rmSync(folder, { recursive: true })
})

it('keeps only the newest letters of visitors, but all letters of users', () => {
  const { db } = service
  const write = (content: string, uid?: number) => keepLetter({ kind: 'FEEDBACK', content, uid }, db)
  // One transaction saves a commit for each of the 5,003 letters.
  db.transaction(() => {
    write('of a user', HAN.uid)
    numbers(5002).forEach(at => write(`${at}`))
  })
  const kept = service.rows(letters).map(({ content }) => content)
  // The user's letter and 5,000 of the 5,002 from visitors. The user's was written first, so it
  // would be among the first to go if it were counted with the others.
  expect(kept).toHaveLength(5001)
  expect(kept).toEqual(expect.arrayContaining(['of a user', '5002']))
})
