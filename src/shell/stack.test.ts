import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { Manifest } from './manifest'
import { log } from './log'
import type { PageLife } from './page'
import * as phone from './stack'

const TAB = '/pages/search'
const OTHER_TAB = '/pages/bank'

const tabItem = (page: string) => ({ page, text: page, icon: '', selectedIcon: '' })

const manifest = {
  entry: TAB,
  pages: [TAB, OTHER_TAB, '/sub/list', '/sub/detail'].map(path => ({ path, title: path })),
  tabBar: { items: [tabItem(TAB), tabItem(OTHER_TAB)] },
} as Manifest

const routes = () => phone.getCurrentPages().map(page => page.record.path)
const top = () => phone.topPage.value!.life

/** Loads the page, as the page host does when the page's component is there. */
function draw(life: PageLife = top()) {
  life.load()
  return life
}

let told: string[]
const deafen: (() => void)[] = []

function listen(life: PageLife, name: string) {
  for (const hook of ['show', 'hide', 'unload'] as const) {
    deafen.push(life.on(hook, () => void told.push(`${name} ${hook}`)))
  }
  return life
}

// tab pages stay alive after a test, so their listeners must be removed
afterEach(() => deafen.splice(0).forEach(end => end()))

beforeEach(() => {
  vi.spyOn(log, 'error').mockReturnValue()
  phone.setManifest(manifest)
  phone.relaunch(TAB)
  told = []
})

it('keeps the pages below alive, and allows the same page twice on the stack', () => {
  phone.push('/sub/detail?id=1')
  const first = draw()
  phone.push('/sub/detail?id=2')
  expect(draw().query).toEqual({ id: '2' })
  phone.back()
  expect(top()).toBe(first)
})

it('sends each page its events in the right order', () => {
  draw()
  listen(top(), 'tab')
  phone.push('/sub/list')
  listen(top(), 'list')
  draw()
  phone.push('/sub/detail')
  listen(top(), 'detail')
  draw()
  phone.back(2)
  expect(told).toEqual(['tab hide', 'list show', 'list hide', 'detail show', 'detail hide', 'detail unload', 'list unload', 'tab show'])
})

it.each([
  ['replace', () => phone.replace('/sub/detail'), [TAB, '/sub/detail']],
  ['relaunch', () => phone.relaunch('/sub/detail'), ['/sub/detail']],
  ['switch to a tab', () => phone.switchTab(OTHER_TAB), [OTHER_TAB]],
  ['push a tab page: refused', () => phone.push(OTHER_TAB), [TAB, '/sub/list']],
  ['push an unknown page: refused', () => phone.push('/sub/nowhere'), [TAB, '/sub/list']],
])('%s', (_, move, expected) => {
  phone.push('/sub/list')
  move()
  expect(routes()).toEqual(expected)
})

it('keeps a tab page alive, also when another page has replaced it', () => {
  const search = draw()
  const unload = vi.fn()
  search.on('unload', unload)
  phone.replace('/sub/list')
  expect(routes()).toEqual(['/sub/list'])
  phone.switchTab(TAB)
  expect(top()).toBe(search)
  expect(unload).not.toHaveBeenCalled()
})

it.each([
  ['a query', () => phone.switchTab(`${TAB}?classId=7`), { classId: '7' }],
  ['a relaunch', () => phone.relaunch(TAB), {}],
])('loads an open tab page again for %s', (_, move, query) => {
  listen(draw(), 'earlier')
  phone.push('/sub/list')
  move()
  const anew = top()
  expect(told).toEqual(['earlier hide', 'earlier unload'])
  expect(anew.query).toEqual(query)
  expect(phone.alivePages.value.filter(page => page.record.path === TAB)).toHaveLength(1)

  phone.switchTab(OTHER_TAB)
  phone.switchTab(TAB)
  expect(top()).toBe(anew)
})

it.each(['backPress', 'hide', 'unload'] as const)('closes a page as usual when its %s listener throws an error', (hook) => {
  vi.useFakeTimers()
  listen(draw(), 'tab')
  phone.push('/sub/list')
  top().on(hook, () => {
    throw new Error('broken')
  })
  listen(draw(), 'list').after(100, () => told.push('timer'))
  phone.pressBackKey()
  vi.runAllTimers()
  vi.useRealTimers()
  expect(told).toEqual(['tab hide', 'list hide', 'list unload', 'tab show'])
  expect(log.error).toHaveBeenCalledOnce()
})

it('a page can handle the back key, but cannot stop the app itself from going back', () => {
  phone.push('/sub/list')
  draw().on('backPress', () => true)
  expect(phone.pressBackKey()).toBe('dealt with')
  expect(routes()).toEqual([TAB, '/sub/list'])
  phone.back()
  expect(routes()).toEqual([TAB])
  expect(phone.pressBackKey()).toBe('root')
})

it('hides and shows the page when the user leaves for another app and returns', () => {
  phone.push('/sub/list')
  listen(draw(), 'list')
  phone.setAway('payment', true)
  phone.setAway('payment', false)
  expect(told).toEqual(['list hide', 'list show'])
})

it('cancels delayed actions when the page closes, and `leave` works only on the top page', () => {
  vi.useFakeTimers()
  phone.push('/sub/list')
  const list = draw()
  const late = vi.fn()
  list.after(1500, late)
  phone.push('/sub/detail')
  list.leave()
  expect(routes()).toEqual([TAB, '/sub/list', '/sub/detail'])
  phone.back(2)
  list.after(1500, late) // as after a reply that arrives too late
  vi.advanceTimersByTime(2000)
  expect(late).not.toHaveBeenCalled()
  vi.useRealTimers()
})

it('`leave` opens the entry page when no other page is open', () => {
  phone.relaunch('/sub/list')
  draw().leave()
  expect(routes()).toEqual([TAB])
})
