import { getCurrentInstance, inject, onBeforeMount, onScopeDispose, reactive, ref } from 'vue'
import type { InjectionKey } from 'vue'
import type { Query } from './address'
import { log } from './log'

export type BackSource = 'key' | 'escape' | 'app'

/** The events of a page, with their listeners. */
interface PageHooks {
  load: (query: Query) => void
  show: () => void
  ready: () => void
  hide: () => void
  unload: () => void
  /**
   * A listener returns true when it has handled the phone's back key ("key"). When the app itself goes back ("app"), the
   * result is ignored. "escape" is a keyboard's Escape key, which closes boxes over the page but never leaves the page.
   */
  backPress: (source: BackSource) => boolean | void
  pullDownRefresh: () => void
  reachBottom: () => void
  pageScroll: (place: { scrollTop: number }) => void
}

/** A window over the page. `visible` shows it, and `full` stretches it over the whole page. */
export interface SubWindow {
  visible: boolean
  full: boolean
}

type Hook = keyof PageHooks
type Arguments<Name extends Hook> = Parameters<PageHooks[Name]>

/** The life of one page or window, from its load to its unload. */
export class PageLife {
  /** Whether the page wants a landscape screen. Only the top page can turn the screen, so it turns back when the page is left. */
  readonly isTurned = ref(false)
  /** Title of the browser's window, in place of the title in the manifest. */
  title?: string
  /** Call this after adding content. `reachBottom` then runs again if the page's lower edge is still visible. */
  lookForBottom: () => void = () => {}
  /** Whether the user has closed the page. */
  hasEnded = false
  private readonly windows = new Map<string, SubWindow>()
  private readonly hooks = new Map<Hook, Set<PageHooks[Hook]>>()
  private readonly timers = new Set<number>()
  private loaded = false
  private shown = false
  private isReady = false

  constructor(
    readonly route: string,
    readonly query: Query = {},
    /** Whether the page is on top, so that the user can see it. */
    readonly isTop: () => boolean = () => true,
    /** Goes back by one page if this page is still on top. If no other page is open, the entry page opens. */
    readonly leave: () => void = () => {},
  ) {}

  on<Name extends Hook>(name: Name, listener: PageHooks[Name]) {
    if (!this.hooks.has(name)) this.hooks.set(name, new Set())
    this.hooks.get(name)!.add(listener)
    return () => {
      this.hooks.get(name)?.delete(listener)
    }
  }

  run<Name extends Exclude<Hook, 'backPress'>>(name: Name, ...args: Arguments<Name>) {
    for (const listener of this.listeners(name)) listener(...args)
  }

  /** The newest listener gets the back key first. When a listener has handled the key, the older ones do not get it. */
  pressBack(source: BackSource): boolean {
    const listeners = this.listeners('backPress').reverse()
    if (source !== 'app') return listeners.some(listener => listener(source) === true)

    listeners.forEach(listener => listener(source))
    return false
  }

  /** Errors of a listener are logged, so that the other listeners and the move to another page go on. */
  private listeners<Name extends Hook>(name: Name) {
    const listeners = [...this.hooks.get(name) ?? []] as ((...args: Arguments<Name>) => unknown)[]
    return listeners.map(listener => (...args: Arguments<Name>) => {
      try {
        return listener(...args)
      } catch (error) {
        log.error(`the ${name} hook of ${this.route} failed`, error)
        return undefined
      }
    })
  }

  load() {
    this.loaded = true
    this.run('load', this.query)
    if (this.isTop()) this.show()
  }

  show() {
    if (!this.loaded || this.shown) return

    this.shown = true
    this.run('show')
  }

  markReady() {
    this.isReady = true
    this.run('ready')
  }

  hide() {
    if (!this.shown) return

    this.shown = false
    this.run('hide')
  }

  unload() {
    this.hide()
    if (this.loaded) this.run('unload')
    this.loaded = false
    this.hasEnded = true
    this.timers.forEach(clearTimeout)
    this.hooks.clear()
  }

  /** Runs `action` after `ms`, unless the page has ended by then. Returns a function that cancels this. */
  after = (ms: number, action: () => void) => {
    if (this.hasEnded) return () => {}

    const timer = window.setTimeout(() => {
      this.timers.delete(timer)
      action()
    }, ms)
    this.timers.add(timer)
    return () => clearTimeout(timer)
  }

  /** The window of this page with the given id. */
  window(id: string): SubWindow {
    if (!this.windows.has(id)) this.windows.set(id, reactive({ visible: false, full: false }))
    return this.windows.get(id)!
  }

  /** Whether an event has already happened, for components that appear later than their page. */
  hasCome(name: Hook): boolean {
    return (name === 'load' && this.loaded) || (name === 'show' && this.shown) || (name === 'ready' && this.isReady)
  }
}

export const PAGE: InjectionKey<PageLife> = Symbol('page')

/** The page that a component belongs to, with its query, `after(ms, action)`, `leave()` and `isTop()`. */
export const usePage = () => inject(PAGE, () => new PageLife(''), true)

/** A ref that turns the screen to landscape for this page while it is true, for example for a video in full screen. */
export const useTurnedScreen = () => usePage().isTurned

export const useSubWindow = (id: string) => usePage().window(id)

/**
 * Makes a function such as `onShow`. If the page has already been loaded or shown when a component appears, the listener
 * runs at once, so that the component works the same on every page.
 */
function hook<Name extends Hook>(name: Name) {
  return (listener: PageHooks[Name]) => {
    const life = usePage()
    onScopeDispose(life.on(name, listener))
    if (life.hasCome(name) && getCurrentInstance()) {
      onBeforeMount(() => (listener as (query: Query) => void)(life.query))
    }
  }
}

export const onLoad = hook('load')
export const onShow = hook('show')
export const onReady = hook('ready')
export const onHide = hook('hide')
export const onUnload = hook('unload')
export const onBackPress = hook('backPress')
export const onPullDownRefresh = hook('pullDownRefresh')
export const onReachBottom = hook('reachBottom')
export const onPageScroll = hook('pageScroll')
