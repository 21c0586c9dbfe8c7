import { computed, reactive, shallowReactive } from 'vue'
import { readAddress } from './address'
import { log } from './log'
import type { Manifest, PageRecord } from './manifest'
import { PageLife } from './page'

/** A page that is alive: on the stack, or a tab page waiting for its turn. */
export interface Page {
  key: number
  record: PageRecord
  /** The page's path with its query. */
  address: string
  life: PageLife
}

let manifest: Manifest

/** Bottom first; the last page is the one before the user. */
const stack = shallowReactive<Page[]>([])
/** Tab pages stay alive once they were opened; only a relaunch or a query loads one anew. */
const tabPages = shallowReactive<Page[]>([])

export const tabBar = reactive({ hidden: false })

/** Every living page in an order that never changes, so that no page is torn from its place in the document. */
export const alivePages = computed(() => [...tabPages, ...stack.filter(page => !tabPages.includes(page))])
export const topPage = computed<Page | undefined>(() => stack.at(-1))
/** The tab that all other pages stand on. */
export const openTab = computed(() => tabPages.find(page => page === stack[0]))

/** What stands over all pages, such as a modal: the last one keeps the back key from everything else. */
const covers = new Set<() => void>()

/** Answers how to end it. */
export function coverPages(onBackKey: () => void = () => {}): () => void {
  const cover = () => onBackKey()
  covers.add(cover)
  return () => covers.delete(cover)
}

let pageCount = 0
/** Why the app is not before the user: another app, another browser tab. */
const causesAway = shallowReactive(new Set<string>())
export const isAway = computed(() => causesAway.size > 0)

export const setManifest = (pages: Manifest) => {
  manifest = pages
}
export const getManifest = () => manifest

/** The phone's page stack, bottom first. */
export const getCurrentPages = (): readonly Page[] => stack

const findPage = (path: string) => manifest.pages.find(page => page.path === path)
export const isPage = (path: string) => !!findPage(path)
export const isTabPage = (path: string) => manifest.tabBar.items.some(item => item.page === path)

function createPage(record: PageRecord, address: string): Page {
  const isTop = () => !isAway.value && topPage.value?.life === life
  const life: PageLife = new PageLife(record.path, readAddress(address).query, isTop, () => {
    if (isTop() && !back() && !isTabPage(record.path)) switchTab(manifest.entry)
  })
  life.isTurned.value = !!record.landscape
  return { key: ++pageCount, record, address, life }
}

/** A page of the manifest, or nothing and a line in the log: the phone opens no other. */
function pageAt(address: string): Page | undefined {
  const { path } = readAddress(address)
  const record = findPage(path)
  if (!record) {
    log.error(`no such page: ${address}`)
    return undefined
  }
  return createPage(record, address)
}

/** Keeps a tab page alive in the place of its earlier self, which ends. */
function keepTab(page: Page) {
  const at = tabPages.findIndex(tab => tab.record === page.record)
  const [earlier] = tabPages.splice(at < 0 ? tabPages.length : at, 1, page)
  earlier?.life.unload()
}

/** Puts `pages` in place of all from `from` on; pages that go end, and the new top shows. */
function rebuild(from: number, pages: Page[]) {
  const before = topPage.value
  const gone = stack.splice(from, Infinity, ...pages).filter(page => !stack.includes(page))
  if (before && before !== topPage.value) before.life.hide()
  for (const page of gone.reverse()) {
    if (!tabPages.includes(page)) page.life.unload()
  }
  if (!isAway.value) topPage.value?.life.show()
}

/** Opens a page above the others. Tab pages are never pushed. */
export function push(address: string): boolean {
  if (isTabPage(readAddress(address).path)) return false

  const page = pageAt(address)
  if (page) rebuild(stack.length, [page])
  return !!page
}

/** Opens a page in the place of the top one. A tab page below stays alive for its next turn. */
export function replace(address: string): boolean {
  if (isTabPage(readAddress(address).path)) return false

  const page = pageAt(address)
  if (page) rebuild(stack.length - 1, [page])
  return !!page
}

/** Clears the stack and opens the address alone, or several, the lowest first. Each loads anew, a tab page too. */
export function relaunch(...addresses: string[]): boolean {
  const pages = addresses.map(pageAt).filter(page => page !== undefined)
  pages.filter(page => isTabPage(page.record.path)).forEach(keepTab)
  if (pages.length) rebuild(0, pages)
  return pages.length > 0
}

/** Shows a tab page as the user left it; an address with a query loads it anew, with that query. */
export function switchTab(address: string): boolean {
  const { path, query } = readAddress(address)
  const open = tabPages.find(page => page.record.path === path)
  if (!open || Object.keys(query).length) return isTabPage(path) && relaunch(address)

  rebuild(0, [open])
  return true
}

/** Back by some pages, at most to the lowest; false when there is nothing to go back to. */
export function back(steps = 1): boolean {
  if (stack.length < 2) return false

  topPage.value?.life.pressBack('app')
  rebuild(Math.max(1, stack.length - steps), [])
  return true
}

/** The phone's back key: a cover or the page may deal with it; "root" when the lowest page leaves it to the phone. */
export function pressBackKey(): 'dealt with' | 'back' | 'root' {
  const cover = [...covers].at(-1)
  cover?.()
  if (cover || topPage.value?.life.pressBack('key')) return 'dealt with'
  if (stack.length < 2) return 'root'

  rebuild(stack.length - 1, [])
  return 'back'
}

export function pressEscape() {
  const cover = [...covers].at(-1)
  if (cover) cover()
  else topPage.value?.life.pressBack('escape')
}

/** Leaving the app hides the page before the user; coming back shows it again. */
export function setAway(cause: string, isGone: boolean) {
  const wasAway = isAway.value
  if (isGone) causesAway.add(cause)
  else causesAway.delete(cause)
  if (isAway.value === wasAway) return

  if (isAway.value) topPage.value?.life.hide()
  else topPage.value?.life.show()
}
