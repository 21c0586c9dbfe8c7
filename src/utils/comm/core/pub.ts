import { nextTick } from 'vue'
import { maskOwnName } from '@/api/masks'
import { brand } from '@/config/brand'
import { siteConfig } from '@/config/siteConfig'
import { tabBar } from '@/shell/stack'
import { globalData } from './globalData'
import { deepClone, deepMerge } from './merge'
import * as phoneTasks from './phoneTasks'
import { addStyle, addUnit, getEleH, getPageRemH, getPx } from './sizes'
import * as texts from './texts'
import { time } from './time'
import { compareVersion } from './version'
import * as webMessages from './webMessages'

/** General helpers. */
export const pub = {
  ...texts,
  ...phoneTasks,
  ...webMessages,
  setUserName: maskOwnName,
  deepClone,
  deepMerge,
  addStyle,
  addUnit,
  getPx,
  getEleH,
  getPageRemH,

  getApp: () => ({ globalData }),

  sleep: (ms = 30) => new Promise<void>(resolve => setTimeout(resolve, ms)),

  /** Ends a page's first loading once what it loaded is drawn. False when the page was not loading. */
  async loadNextTick(page: { isPageLoad: boolean }, delay = 50): Promise<boolean> {
    if (!page.isPageLoad) return false

    await nextTick()
    await pub.sleep(delay)
    page.isPageLoad = false
    return true
  },

  cut2: (value: number | string) => time.padZero(value),

  /** Whether the first version is newer. */
  isVesion: (one: string, other: string) => !!one && !!other && compareVersion(one, other) > 0,

  objectToArray: <Value>(record: Record<string, Value> | null | undefined) =>
    Object.entries(record ?? {}).map(([key, value]) => ({ key, value })),

  /** An order for records: the first two fields descending, the third ascending. Missing values count as 0. */
  compare<Row>(first?: keyof Row, second?: keyof Row, third?: keyof Row) {
    const valueOf = (row: Row, field?: keyof Row) => field ? Number(row[field]) || 0 : 0
    return (a: Row, b: Row) =>
      valueOf(b, first) - valueOf(a, first)
      || valueOf(b, second) - valueOf(a, second)
      || valueOf(a, third) - valueOf(b, third)
  },

  /** Rounded to some places, a half upwards, as a number; without places the value stays as it is. */
  toFixed<Value extends number | string | null | undefined>(value: Value, places: number): Value | number {
    if (!value || !(places > 0)) return value

    return Math.round(Number(value) * 10 ** places) / 10 ** places
  },

  areArraysEqualUnordered(one: unknown[], other: unknown[]) {
    const sorted = other.toSorted()
    return one.length === other.length && one.toSorted().every((value, at) => value === sorted[at])
  },

  isSelectPackName: (names: string[] = []) => names.some(name => name === siteConfig.appInfo.appCode),

  /** Brings the tab bar back, on brands that do so by themselves. */
  showTab() {
    if (brand.showsTabBarAgain) tabBar.hidden = false
  },
}
