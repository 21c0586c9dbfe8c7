import { getCurrentInstance, inject, onBeforeMount, onScopeDispose, reactive, ref } from 'vue'
import type { InjectionKey } from 'vue'
import type { Query } from './address'
import { log } from './log'

export type BackSource = 'key' | 'escape' | 'app'

/** What happens to a page, and what a page may listen to. */
interface PageHooks {
  load: (query: Query) => void
  show: () => void
  ready: () => void
  hide: () => void
  unload: () => void
  /**
   * The phone's own back key ("key") counts as dealt with when a listener answers true; a back by the app never does.
   * "escape" is a keyboard's key, which closes what lies over the page but never leaves it.
   */
  backPress: (source: BackSource) => boolean | void
  pullDownRefresh: () => void
  reachBottom: () => void
  pageScroll: (place: { scrollTop: number }) => void
}

/** A window over the page: `visible` shows it, `full` stretches it over the whole page. */
export interface SubWindow {
  visible: boolean
  full: boolean
}

type Hook = keyof PageHooks
type Arguments<Name extends Hook> = Parameters<PageHooks[Name]>

/** The life of one page or window, from its load to its unload. */
export class PageLife {
  /** The page wants a landscape screen. It has it while it stands on top, so no way out leaves the screen turned. */
  readonly isTurned = ref(false)
  /** Of the window, in place of the manifest's. */
  title?: string
  /** For who has brought more: the page tells its lower edge again if that is still in sight. */
  lookForBottom: () => void = () => {}
  private readonly windows = new Map<string, SubWindow>()
  private readonly hooks = new Map<Hook, Set<PageHooks[Hook]>>()
  private readonly timers = new Set<number>()
  private loaded = false
  private shown = false
  private isReady = false
  private hasEnded = false

  constructor(
    readonly route: string,
    readonly query: Query = {},
    /** Whether the user has the page before them. */
    readonly isTop: () => boolean = () => true,
    /** Back by one page, if this page still stands on top; one that stands alone gives way to the entry page. */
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

  /** What opened last hears of the back key first; who deals with it keeps it from the others. */
  pressBack(source: BackSource): boolean {
    const listeners = this.listeners('backPress').reverse()
    if (source !== 'app') return listeners.some(listener => listener(source) === true)

    listeners.forEach(listener => listener(source))
    return false
  }

  /** One that throws is logged: the others, and the move of the stack, go on. */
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

  /** A delayed step that ends with the page; after its end, such as behind a late reply, there is none. */
  after = (ms: number, action: () => void) => {
    if (this.hasEnded) return () => {}

    const timer = window.setTimeout(() => {
      this.timers.delete(timer)
      action()
    }, ms)
    this.timers.add(timer)
    return () => clearTimeout(timer)
  }

  /** The window that the page hosts under this name. */
  window(id: string): SubWindow {
    if (!this.windows.has(id)) this.windows.set(id, reactive({ visible: false, full: false }))
    return this.windows.get(id)!
  }

  /** Whether the moment of a hook has come already, for components that appear later than their page. */
  hasCome(name: Hook): boolean {
    return (name === 'load' && this.loaded) || (name === 'show' && this.shown) || (name === 'ready' && this.isReady)
  }
}

export const PAGE: InjectionKey<PageLife> = Symbol('page')

/** The page that a component stands on: its query, `after(ms, action)`, `leave()` and `isTop()`. */
export const usePage = () => inject(PAGE, () => new PageLife(''), true)

/** Turns the screen for this page, and back, such as for a video that fills it. */
export const useTurnedScreen = () => usePage().isTurned

export const useSubWindow = (id: string) => usePage().window(id)

/**
 * A component that appears when its page has long been loaded or shown hears of it as soon as it is set up,
 * so a piece behaves alike on every page.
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
