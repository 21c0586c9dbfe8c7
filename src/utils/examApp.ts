/**
 * The app's services for code outside its modules: the console, browser tests, plug-ins, and pages of other systems. These
 * callers rely on the names, so functions stay here even if no page of the app uses them. The app itself imports what it
 * needs.
 */
import * as $api from '@/api'
import { maskOwnName } from '@/api/masks'
import { siteConfig as $config } from '@/config/siteConfig'
import { $cache } from './cache/userCache'
import { color } from './comm/core/color'
import { globalData } from './comm/core/globalData'
import { layer } from './comm/core/layer'
import { deepClone, deepMerge } from './comm/core/merge'
import { compare, toFixed } from './comm/core/numbers'
import * as outside from './comm/core/outsideHelpers'
import * as phoneTasks from './comm/core/phoneTasks'
import { $req } from './comm/core/request'
import { route } from './comm/core/route'
import { showTab } from './comm/core/showTab'
import { addStyle, addUnit, getEleH, getPageRemH, getPx } from './comm/core/sizes'
import { test } from './comm/core/test'
import * as texts from './comm/core/texts'
import { sleep, splicStr, time } from './comm/core/time'
import { $view } from './comm/core/view'
import { virtualPayment } from './comm/core/virtualPayment'
import * as webMessages from './comm/core/webMessages'

const pub = {
  ...outside.general,
  ...texts,
  ...phoneTasks,
  ...webMessages,
  getApp: () => ({ globalData }),
  setUserName: maskOwnName,
  compare,
  toFixed,
  showTab,
  sleep,
  deepClone,
  deepMerge,
  addStyle,
  addUnit,
  getPx,
  getEleH,
  getPageRemH,
}

const $u = {
  layer,
  pub,
  route: { ...route, ...outside.routes },
  test: { ...test, ...outside.validators },
  throttle: outside.throttleCalls,
  time: { ...time, ...outside.times, splicStr },
  color,
  virtualPayment,
}

export const services = {
  $setViewApi: outside.setViewApi,
  $api,
  $req: { ...$req, ...outside.requests },
  $config,
  $view,
  $cache: { ...$cache, ...outside.caches },
  $u,
}

declare global {
  var examApp: typeof services
}
