import { computed, reactive, shallowReactive } from 'vue'
import { addQuery, readAddress } from './address'
import { log } from './log'
import type { Manifest, PageRecord } from './manifest'
import { PageLife } from './page'

/** A living page: either on the stack, or a tab page that is kept for later. */
export interface Page {
  key: number
  record: PageRecord
  /** The page's path with its query. */
  address: string
  life: PageLife
}

let manifest: Manifest

/** The open pages, the lowest first. The user sees the last one. */
const stack = shallowReactive<Page[]>([])
/** Tab pages that have been opened. They stay alive until a relaunch or an address with a query loads them again. */
const tabPages = shallowReactive<Page[]>([])

export const tabBar = reactive({ hidden: false })

/** All living pages. Their order never changes, so that no page is moved within the document. */
export const alivePages = computed(() => [...tabPages, ...stack.filter(page => !tabPages.includes(page))])
export const topPage = computed<Page | undefined>(() => stack.at(-1))
/** The tab page at the bottom of the stack, if there is one. */
export const openTab = computed(() => tabPages.find(page => page === stack[0]))

/** One function for each thing that covers all pages, such as a modal. Only the last one gets the back key. */
const covers = new Set<() => void>()

/** Tells the stack that something covers all pages. Returns a function that ends this. */
export function coverPages(onBackKey: () => void = () => {}): () => void {
  const cover = () => onBackKey()
  covers.add(cover)
  return () => covers.delete(cover)
}

let pageCount = 0
/** Reasons why the user does not see the app, such as another app or another browser tab. */
const causesAway = shallowReactive(new Set<string>())
export const isAway = computed(() => causesAway.size > 0)

export const setManifest = (pages: Manifest) => {
  manifest = pages
}
export const getManifest = () => manifest

/** The open pages, the lowest first. */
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
  return shallowReactive({ key: ++pageCount, record, address, life })
}

/** Creates the page for an address. Returns `undefined` and logs an error if the manifest has no such page. */
function pageAt(address: string): Page | undefined {
  const { path } = readAddress(address)
  const record = findPage(path)
  if (!record) {
    log.error(`no such page: ${address}`)
    return undefined
  }
  return createPage(record, address)
}

/** Keeps a tab page alive. An older copy of the same tab page is closed. */
function keepTab(page: Page) {
  const at = tabPages.findIndex(tab => tab.record === page.record)
  const [earlier] = tabPages.splice(at < 0 ? tabPages.length : at, 1, page)
  earlier?.life.unload()
}

/** Replaces all pages from position `from` on with `pages`. The removed pages end, and the new top page shows. */
function rebuild(from: number, pages: Page[]) {
  const before = topPage.value
  const gone = stack.splice(from, Infinity, ...pages).filter(page => !stack.includes(page))
  if (before && before !== topPage.value) before.life.hide()
  for (const page of gone.reverse()) {
    if (!tabPages.includes(page)) page.life.unload()
  }
  if (!isAway.value) topPage.value?.life.show()
}

/** Opens a page above the others. Tab pages are refused. */
export function push(address: string): boolean {
  if (isTabPage(readAddress(address).path)) return false

  const page = pageAt(address)
  if (page) rebuild(stack.length, [page])
  return !!page
}

/** Opens a page in place of the top page. If the top page was a tab page, it stays alive. */
export function replace(address: string): boolean {
  if (isTabPage(readAddress(address).path)) return false

  const page = pageAt(address)
  if (page) rebuild(stack.length - 1, [page])
  return !!page
}

/** Changes the query in the address of a page. The page stays open; when the phone loads the app again, the page opens with the new query. */
export function changeQuery(life: PageLife, fields: Parameters<typeof addQuery>[1]) {
  const page = alivePages.value.find(page => page.life === life)
  if (page) page.address = addQuery(page.record.path, { ...readAddress(page.address).query, ...fields })
}

/** Clears the stack and opens these addresses, the lowest first. All of them are loaded again, also tab pages. */
export function relaunch(...addresses: string[]): boolean {
  const pages = addresses.map(pageAt).filter(page => page !== undefined)
  pages.filter(page => isTabPage(page.record.path)).forEach(keepTab)
  if (pages.length) rebuild(0, pages)
  return pages.length > 0
}

/** Shows a tab page as the user left it. An address with a query loads the tab page again, with that query. */
export function switchTab(address: string): boolean {
  const { path, query } = readAddress(address)
  const open = tabPages.find(page => page.record.path === path)
  if (!open || Object.keys(query).length) return isTabPage(path) && relaunch(address)

  rebuild(0, [open])
  return true
}

/** Goes back by some pages, at most to the lowest page. Returns false when there is no page to go back to. */
export function back(steps = 1): boolean {
  if (stack.length < 2) return false

  topPage.value?.life.pressBack('app')
  rebuild(Math.max(1, stack.length - steps), [])
  return true
}

/** The phone's back key. A cover or the top page can handle it. Returns "root" if the key has no effect on the lowest page. */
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

/** Hides the top page when the user leaves the app, and shows it again when the user comes back. */
export function setAway(cause: string, isGone: boolean) {
  const wasAway = isAway.value
  if (isGone) causesAway.add(cause)
  else causesAway.delete(cause)
  if (isAway.value === wasAway) return

  if (isAway.value) topPage.value?.life.hide()
  else topPage.value?.life.show()
}
