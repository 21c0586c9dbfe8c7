import type { Ad } from '@/api/common'
import { brand } from '@/config/brand'
import { Pages } from '@/config/pages'
import { siteConfig } from '@/config/siteConfig'
import { addQuery, isWebAddress } from '@/shell/address'
import { subjectChoiceOf } from '@/utils/bus/comm/examSubject'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import { DAY } from '@/utils/comm/core/time'

/** When the user closed an ad, and for how many days. A bare number is the time alone. */
type Closing = number | { time: number, closeDay?: number }

const CLOSED_ADS = 'closed_ads'
const AD_TAP = 50335

/** An ad without a key counts as a new one when the server changes it. */
export const adKeyOf = (ad: Ad) => String(ad.adKey || JSON.stringify(ad))

function isStillClosed(closing: Closing) {
  const { time, closeDay } = typeof closing === 'number' ? { time: closing } : closing
  return Date.now() - time < (closeDay || 1) * DAY
}

/** The ads that the user closed, in every slot; those whose time is over leave the record. */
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

/** The ids come as a list, as a text with commas or as one number. */
const examsOf = ({ sid = '' }: Ad) => String(sid).split(',').filter(Boolean).map(Number)

export const isForExam = (ad: Ad, examId: number) => {
  const exams = examsOf(ad)
  return exams.length === 0 || exams.includes(examId)
}

function recordTap({ fid }: Ad) {
  const examId = $cache.getStudiedClass()?.sid
  if (brand.adsByExam && fid && examId) {
    $req.addAction({ module: AD_TAP, dataId: examId, textValue1: siteConfig.siteId, textValue2: fid })
  }
}

/** Pages of the app and protocol codes have no scheme; of the others only web pages and mini-programs open. */
const isSafe = (url: string) => isWebAddress(url) || /^wxxcx:/i.test(url) || !/^\s*[a-z][\w+.-]*:/i.test(url)

function open(url: string) {
  if (isSafe(url)) route.toUrl(url)
}

/** Shows one of its pages, or a web address, in the app's own mini-program. */
export function openInMiniProgram(url: string) {
  const page = isWebAddress(url) ? addQuery('pages/main/comm/webload/webload_b', { url }) : url
  route.toUrl(`wxxcx://id:${siteConfig.appWxCode}|path:${page}|type:0`)
}

async function openExam({ sid = '', sname = '' }: Ad) {
  const choice = await subjectChoiceOf({ sid: String(sid), sname })
  if (choice) route.toUrl(choice)
}

/** What a tap on an ad does. */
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
