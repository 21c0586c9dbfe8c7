import { afterEach, expect, it, vi } from 'vitest'
import { Exam } from '@/api'
import { decryptText, signBody } from '@/api/cipher'
import { SUB_ACCOUNT } from '@/api/course'
import type { CloudVideo } from '@/api/video'
import { filmFor } from '../../content/films'
import { questionsOf } from '../../content/pool'
import type { Call } from '../../http/answer'
import { settings } from '../../settings'
import { useService } from '../../testService'
import { DAY } from '../../time'
import type { Video } from './play'
import { handoutAddress, playInfo } from './play'

const service = useService()
afterEach(() => vi.useRealTimers())

const lesson: Video = { id: 7, film: filmFor(['施工组织']) }
const call = () => ({ origin: service.url }) as Call
const plainAddress = () => playInfo({ ...lesson, source: 'MP4' }, call()).url!

const keyOf = (account: number) => decryptText(settings.videoAccountKeys[account], settings.encryptKey)

function cloudAddress(key = keyOf(0), platId?: number) {
  const { vid, ts, token } = playInfo({ ...lesson, platId }, call())
  return `${service.url}/service/video/${vid}?ts=${ts}&sign=${token}&proof=${signBody(vid, key)}`
}

function vendorAddress() {
  const { vid, otherData } = playInfo({ ...lesson, source: 'DKY' }, call())
  return `${service.url}/service/video/vendor/${otherData!.siteid}/${vid}?code=${otherData!.vc}&sid=${otherData!.sdksid}`
}

it('sends both qualities of a video, also from the middle on', async () => {
  const { levels } = await (await fetch(cloudAddress())).json() as CloudVideo
  expect(levels[0].fileSize).toBeLessThan(levels[1].fileSize)

  for (const { url, fileSize } of levels) {
    const rest = await fetch(url, { headers: { range: 'bytes=1000-' } })
    expect([rest.status, (await rest.arrayBuffer()).byteLength]).toEqual([206, fileSize - 1000])
  }
})

it.each([
  ['a video in the cloud', () => cloudAddress()],
  ['a video at the second vendor', vendorAddress],
  ['a plain video', plainAddress],
  ['a handout', () => handoutAddress(lesson, call())],
])('opens %s only with its own ticket, and only for some hours', async (_, addressOf) => {
  const statusOf = async (address: string) => (await fetch(address, { method: 'HEAD' })).status
  const address = addressOf()
  expect(await statusOf(address)).toBe(200)
  expect(await statusOf(address.split('?')[0])).toBe(403)
  expect(await statusOf(address.replace('organising-7', 'organising-8'))).toBe(403)
  expect(await statusOf(address.replace(/(ts|sid)=1/, '$1=2'))).toBe(403)

  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + DAY })
  expect(await statusOf(address)).toBe(403)
})

it('does not open a video with the ticket of its handout, or with the key of another account', async () => {
  expect((await fetch(handoutAddress(lesson, call()).replace('handout.pdf', '1.mp4'))).status).toBe(403)
  for (const key of ['guessed', keyOf(1)]) expect((await fetch(cloudAddress(key))).status).toBe(401)
  expect((await fetch(cloudAddress(keyOf(1), SUB_ACCOUNT))).status).toBe(200)
})

it('shows the video on a question only to users who may see the answer', async () => {
  const ask = { videoId: questionsOf(1011).find(({ videoId }) => videoId)!.videoId! }
  expect((await service.as('hanmeimei')(Exam.QUESTION_VIDEO_INFO, ask)).model?.videoInfo).toBeDefined()
  expect((await service.as('lixiaolei')(Exam.QUESTION_VIDEO_INFO, ask)).resultCode).toBe('PERMISSION_ERROR')
  expect((await service.as()(Exam.QUESTION_VIDEO_INFO, ask)).resultCode).toBe('NOT_LOGIN')
})
