import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { defineComponent, reactive } from 'vue'
import { Course } from '@/api'
import type { ChapterNode } from '@/api/course'
import type { VideoOptions } from '@/features/video/videoOptions'
import type { Query } from '@/shell/address'
import { PAGE, PageLife } from '@/shell/page'
import { changeQuery } from '@/shell/stack'
import { $req } from '@/utils/comm/core/request'
import type { Lessons } from './useLessons'
import { useLessons } from './useLessons'

vi.mock('@/shell/stack', { spy: true })

const trial: ChapterNode = { id: 11, name: 'trial', tryPlay: 'Y', loreIds: '31,32' }
const byWeChat: ChapterNode = { id: 12, name: 'byWeChat', tryPlay: 'Y', kefuTryPlay: 'Y' }
const inSection: ChapterNode = { id: 21, name: 'inSection', study: true, lastStudy: true }
const onTop: ChapterNode = { id: 30, name: 'onTop', children: [] }
const CHAPTERS = [{ id: 1, name: '', children: [trial, byWeChat, { id: 20, name: '', children: [inSection] }] }, onTop]

afterEach(() => vi.restoreAllMocks())

/** Opens the course with its chapters. The test sends the detail with `sendDetail`, and a requested video with `answer`. */
async function openCourse(query: Query = {}) {
  const course = reactive<Parameters<typeof useLessons>[0]>({ chapters: CHAPTERS, detail: undefined, hasBuy: false, hasWeChat: false })
  const asked = new Map<number, (auth: unknown) => void>()
  const happened: string[] = []
  const played: VideoOptions[] = []
  vi.spyOn($req, 'getData').mockImplementation((endpoint, ask) => new Promise((reply) => {
    const { chapterId } = ask as { chapterId: number }
    if (endpoint === Course.PLAY_AUTH) asked.set(chapterId, reply)
    else happened.push(`study ${chapterId}`)
  }))

  let lessons!: Lessons
  mount(defineComponent(() => {
    lessons = useLessons(course, {
      play: video => played.push(video) && happened.push(`play ${video.videoTitle}`),
      resume: () => happened.push('resume'),
      offerPurchase: () => happened.push('purchase'),
      offerWeChat: () => happened.push('wechat'),
    })
    return () => null
  }), { global: { provide: { [PAGE as symbol]: new PageLife('/detail', query) } } })
  await flushPromises()

  async function sendDetail(hasBuy: boolean) {
    Object.assign(course, { hasBuy, detail: { course: { id: 1, name: '' } } })
    await flushPromises()
  }

  async function answer({ id }: ChapterNode, isAllowed = true) {
    asked.get(id)!(isAllowed ? { playSrc: 'MP4', url: '' } : null)
    await flushPromises()
  }

  return { lessons, asked, happened, played, sendDetail, answer }
}

it.each<[Query, boolean, number[], string[]]>([
  [{ chapterId: '21' }, true, [21], []],
  [{ chapterId: '30' }, true, [30], []],
  [{ chapterId: '21' }, false, [], ['purchase']],
  [{ chapterId: '21', sourcePage: 'lore' }, false, [], []],
  [{ sourcePage: 'StudyPath' }, true, [21], []],
  [{}, true, [], []],
])('follows the address %o after the detail has arrived (bought: %s)', async (query, hasBuy, played, offers) => {
  const { asked, happened, sendDetail } = await openCourse(query)
  await sendDetail(hasBuy)
  expect([[...asked.keys()], happened]).toEqual([played, offers])
})

it.each<[Query, object[]]>([
  [{ chapterId: '30' }, [{ chapterId: 30 }, { chapterId: 11 }]],
  [{}, []],
])('with the address %o, writes into it %o when another lesson is chosen', async (query, written) => {
  vi.mocked(changeQuery).mockClear()
  const { lessons, sendDetail } = await openCourse(query)
  await sendDetail(true)
  lessons.tap(trial)
  expect(vi.mocked(changeQuery).mock.calls.map(([, fields]) => fields)).toEqual(written)
})

it('keeps the last lesson when a video is refused, and requests the video again after the next tap', async () => {
  const { lessons, happened, sendDetail, answer } = await openCourse()
  await sendDetail(true)
  lessons.tap(trial)
  await answer(trial)
  lessons.tap(onTop)
  await answer(onTop, false)
  expect([lessons.markOf(trial), lessons.markOf(onTop)]).toEqual(['playing', 'open'])

  lessons.tap(onTop)
  await answer(onTop)
  expect(lessons.markOf(trial)).toBe('studied')
  expect(happened).toEqual(['play trial', 'study 11', 'play onTop', 'study 30'])
})

it('requests the video of the current lesson again only after the video has failed', async () => {
  const { lessons, asked, happened, played, sendDetail, answer } = await openCourse()
  await sendDetail(true)
  lessons.tap(trial)
  await answer(trial)
  asked.clear()
  lessons.tap(trial)
  expect([asked.size, happened.at(-1)]).toEqual([0, 'resume'])

  void played[0].renew!()
  expect([...asked.keys()]).toEqual([trial.id])
})

it('keeps the knowledge point of the last lesson if the chosen lesson has none', async () => {
  const { lessons, sendDetail } = await openCourse()
  await sendDetail(true)
  lessons.tap(trial)
  lessons.tap(onTop)
  expect([lessons.selected, lessons.pointId]).toEqual([onTop, 31])
})

it('drops the video of a lesson that is no longer chosen', async () => {
  const { lessons, happened, sendDetail, answer } = await openCourse()
  await sendDetail(true)
  lessons.tap(trial)
  lessons.tap(onTop)
  await answer(onTop)
  await answer(trial)
  expect(happened).toEqual(['play onTop', 'study 30'])
})

it('offers WeChat only after a tap, and stops without a message after the last trial lesson', async () => {
  const { lessons, asked, happened, sendDetail, answer } = await openCourse()
  await sendDetail(false)
  lessons.tap(byWeChat)
  lessons.begin()
  await answer(trial)
  lessons.playNext()
  await answer(byWeChat)
  lessons.playNext()
  expect([...asked.keys()]).toEqual([11, 12])
  expect(happened).toEqual(['wechat', 'play trial', 'study 11', 'play byWeChat', 'study 12'])
})
