import { brand } from '@/config/brand'
import { Pages } from '@/config/pages'
import { addQuery, decodeText, readAddress } from '@/shell/address'
import { log } from '@/shell/log'
import { manifest } from '@/manifest'
import { $cache } from '@/utils/cache/userCache'
import { route } from '@/utils/comm/core/route'

/** How a mini-program was started. Other forms of the app have no such options. */
export interface LaunchOptions {
  path: string
  query?: Record<string, string>
  /** 1047: by a scanned mini-program code. */
  scene: number
}

/** The plug-in that tells from where the app was installed. */
export interface AttributionPlugin {
  init: () => void
  getInstall: (seconds: number, listener: (result: Attribution) => void) => void
  registerWakeUp: (listener: (result: Attribution) => void) => void
}

/** `bindData` is JSON text. */
interface Attribution { bindData?: string }

const SCANNED_CODE = 1047
const OPEN_AFTER = 300

function invitationCode({ query, scene }: LaunchOptions): string | undefined {
  const scanned = query?.scene && scene === SCANNED_CODE
    ? readAddress(`?${decodeText(query.scene)}`).query.invCode
    : undefined
  const code = query?.invCode ?? scanned
  return code && !Number(code.split('_')[2]) ? code : undefined
}

/** A scanned code may name a page of a sibling brand. The same page of this app has the same end of its path. */
function samePageHere(path: string): string {
  const segments = path.split('/')
  const isIndex = segments.at(-1) === 'index'
  const isSub = segments[0] === 'sub'
  const tail = segments.slice(isIndex && !isSub ? -3 : -2).join('/')
  const matches = manifest.pages.filter(page => page.path.includes(tail) && (!isIndex || !isSub || page.path.includes('sub')))
  return matches.length === 1 ? matches[0].path : Pages.BANK_TAB
}

/** Finds out from where the app was installed, and for which page it was opened. Nothing in the app calls these functions. */
export const installSource = {
  /** Runs when the mini-program starts: stores an invitation, and opens the page that a scanned code means. */
  scanWxCode(options: LaunchOptions) {
    const code = invitationCode(options)
    if (code) $cache.setStorageSync('User.USER_INVITE_CODE', code)

    const isOurs = !!options.path && manifest.pages.some(page => page.path.includes(options.path))
    if (isOurs) return
    const open = brand.findsScannedPages && options.scene === SCANNED_CODE
      ? () => route.toUrl(addQuery(samePageHere(options.path), options.query ?? {}))
      : () => route.goExamHome()
    setTimeout(open, OPEN_AFTER)
  },

  initOpenInstall(plugin: AttributionPlugin) {
    try {
      plugin.init()
      plugin.getInstall(8, installSource.setChannelInfo)
      plugin.registerWakeUp(installSource.setChannelInfo)
    } catch (error) {
      log.debug('no attribution', error)
    }
  },

  setChannelInfo({ bindData }: Attribution) {
    let source: { ofcuid?: string, source?: string } = {}
    try {
      const record = JSON.parse(bindData ?? '{}')
      if (record?.ofcuid || record?.source) source = record
    } catch (error) {
      log.debug('attribution is no JSON', error)
    }
    $cache.setChannelInfo(source)
  },
}
