import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { defineComponent } from 'vue'
import type { Query } from '@/shell/address'
import { frameOut } from '@/shell/frame'
import { PAGE, PageLife } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import type { News } from './useBankVisit'
import { useBankSection, useBankVisit } from './useBankVisit'

const standIn = (tid: number) => $cache.setExamClass({ sid: 101, tid, tikuType: 'system' })

/** A page with one section, whose requests the test answers by hand. */
async function openPage(again: News[] = [], query: Query = {}) {
  const life = new PageLife('/bank', query)
  const asked: { tid: number, reply: (model: string | null) => void }[] = []
  let section!: ReturnType<typeof useBankSection<string>>
  mount(defineComponent(() => {
    useBankVisit({ requireClass: $cache.getExamClass })
    section = useBankSection(({ examClass: { tid } }) => new Promise<string | null>(reply => asked.push({ tid, reply })), again)
    return () => null
  }), { global: { provide: { [PAGE as symbol]: life } } })
  life.load()
  await flushPromises()

  async function showAgain() {
    life.hide()
    life.show()
    await flushPromises().then(frameOut).then(flushPromises)
  }

  async function answer(at: number, model: string | null) {
    asked[at].reply(model)
    await flushPromises()
  }

  return { section, asked, showAgain, answer }
}

beforeEach(() => {
  $cache.loginOut()
  $cache.setProvince()
  standIn(1011)
})

it('ignores a late reply for the previous subject', async () => {
  const { section, showAgain, answer } = await openPage()
  standIn(1012)
  await showAgain()
  await answer(0, 'old')
  expect([section.model.value, section.isSettled.value]).toEqual([undefined, false])

  await answer(1, 'new')
  expect([section.model.value, section.isSettled.value]).toEqual(['new', true])
})

const toBeijing = () => $cache.setProvince({ id: 1, code: 'beijing', name: '北京', isShow: true })
const logIn = () => $cache.setUserInfo({ userId: 7, token: 't' })

it.each<[string, News[], () => void, number, string | undefined]>([
  ['is not loaded again if nothing has changed', ['region', 'login'], () => {}, 1, 'first'],
  ['is not loaded again after a change that it does not depend on', [], toBeijing, 1, 'first'],
  ['stays visible while the record for another region loads', ['region'], toBeijing, 2, 'first'],
  ['is not shown to another user', ['login'], logIn, 2, undefined],
])('a section %s', async (_, again, happen, requests, shown) => {
  const { section, asked, showAgain, answer } = await openPage(again)
  await answer(0, 'first')
  happen()
  await showAgain()
  expect([asked.length, section.model.value]).toEqual([requests, shown])
})

it('loads a failed section again when the page shows the next time', async () => {
  const { section, showAgain, answer } = await openPage()
  await answer(0, null)
  expect(section.isSettled.value).toBe(true)

  await showAgain()
  await answer(1, 'there')
  expect(section.model.value).toBe('there')
})

it('shows the stored class if the region for the exam in a link cannot be loaded', async () => {
  vi.spyOn($req, 'getData').mockResolvedValue(null)
  const { asked } = await openPage([], { sid: '201', tid: '2011' })
  expect(asked.map(({ tid }) => tid)).toEqual([1011])
})
