import type { Ad } from '@/api/common'
import { brand, isRegionFirst } from '@/config/brand'
import { Pages } from '@/config/pages'
import { siteConfig } from '@/config/siteConfig'
import { addQuery, isWebAddress } from '@/shell/address'
import { subjectChoiceOf } from '@/utils/bus/comm/examSubject'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import { DAY } from '@/utils/comm/core/time'

/** The time at which the user closed an ad, and for how many days. Older records have only the time, as a number. */
type Closing = number | { time: number, closeDay?: number }

const CLOSED_ADS = 'closed_ads'
const AD_TAP = 50335

/** The key under which a closed ad is remembered. An ad without its own key counts as new after every change. */
export const adKeyOf = (ad: Ad) => String(ad.adKey || JSON.stringify(ad))

function isStillClosed(closing: Closing) {
  const { time, closeDay } = typeof closing === 'number' ? { time: closing } : closing
  return Date.now() - time < (closeDay || 1) * DAY
}

/** Returns the ads that are closed now, on all pages. Closings whose time is over are removed from the storage. */
export function readClosedAds(): Map<string, Closing> {
  const stored = Object.entries($cache.getStorageSync<Record<string, Closing>>(CLOSED_ADS) || {})
  const closed = new Map(stored.filter(([, closing]) => isStillClosed(closing)))
  if (closed.size < stored.length) $cache.setStorageSync(CLOSED_ADS, Object.fromEntries(closed))
  return closed
}

export function rememberClosed(ad: Ad) {
  const closeDay = Number.parseInt(String(ad.closeday)) || 1
  const closed = readClosedAds().set(adKeyOf(ad), { time: Date.now(), closeDay })
  $cache.setStorageSync(CLOSED_ADS, Object.fromEntries(closed))
}

/** Returns the ids of the exams for which an ad is shown. The service sends a list, a text with commas or a single number. */
const examsOf = ({ sid = '' }: Ad) => String(sid).split(',').filter(Boolean).map(Number)

export const isForExam = (ad: Ad, examId: number) => {
  const exams = examsOf(ad)
  return exams.length === 0 || exams.includes(examId)
}

/** Ads for the bank of another exam lead nowhere on brands whose exam follows from the user's region or school. */
export const hasTarget = ({ type }: Ad) => type !== 'subchoose' || !isRegionFirst()

function recordTap({ fid }: Ad) {
  const examId = $cache.getStudiedClass()?.sid
  if (brand.adsByExam && fid && examId) {
    $req.addAction({ module: AD_TAP, dataId: examId, textValue1: siteConfig.siteId, textValue2: fid })
  }
}

/** Whether an address may be opened: a web page, a mini-program, or an address without a scheme (a page or a protocol code of the app). */
const isSafe = (url: string) => isWebAddress(url) || /^wxxcx:/i.test(url) || !/^\s*[a-z][\w+.-]*:/i.test(url)

function open(url: string) {
  if (isSafe(url)) route.toUrl(url)
}

/** Opens the app's own mini-program with a web page, or with one of the mini-program's pages. */
export function openInMiniProgram(url: string) {
  const page = isWebAddress(url) ? addQuery('pages/main/comm/webload/webload_b', { url }) : url
  route.toUrl(`wxxcx://id:${siteConfig.appWxCode}|path:${page}|type:0`)
}

async function openExam({ sid = '', sname = '' }: Ad) {
  const choice = await subjectChoiceOf({ sid: String(sid), sname })
  if (choice) route.toUrl(choice)
}

/** Opens the page that belongs to an ad, after a tap. */
export async function openAd(ad: Ad, isStudent: boolean) {
  const { type, url = '', wxCode, wxPath = '' } = ad
  recordTap(ad)
  switch (type) {
    case 'wxgzh':
      if (isWebAddress(url)) openInMiniProgram(url)
      return
    case 'student':
      if ($cache.isLoginSync(true) && !isStudent) route.toUrl(Pages.STUDENT_OFFER)
      return
    case 'login':
      if ($cache.isLoginSync(true)) open(url)
      return
    case 'subchoose':
      return openExam(ad)
    default:
      if (wxCode) await route.toWxXcx(wxPath, wxCode)
      else open(url)
  }
}
