import { Pages, paperList } from '@/config/pages'
import type { PromotionBrand } from '@/config/promotionBrand'
import { ownPageOr } from '@/manifest'
import type { Query } from '@/shell/address'
import { decodeText } from '@/shell/address'

/** The data of a promotion link. A number is NaN if its text does not begin with a digit. */
export interface PromotionLink {
  pageCode: number
  tclassId: number
  /** The id of a channel, or its code. */
  channel: string
  promoterUid: number
  articleId: number
  activityFlag: number
}

export const QUESTION_PAGE = 9

const whole = (field?: string) => field ? Number.parseInt(field, 10) : 0

/** Reads a link. Scanned codes have room for only one short text (`scene`), shared cards have a parameter for each field. */
export function readLink({ scene, page, tid, ofcuid, uid, articleid, jsgf }: Query): PromotionLink {
  const [pageCode, tclassId, channel = '', promoterUid, articleId, activityFlag] = scene
    ? decodeText(scene).split('_').slice(0, 5)
    : [page, tid, ofcuid, uid, articleid, jsgf]
  return {
    pageCode: whole(pageCode),
    tclassId: whole(tclassId),
    channel,
    promoterUid: whole(promoterUid),
    articleId: whole(articleId),
    activityFlag: whole(activityFlag),
  }
}

export const isChannelId = (channel: string) => /^\s*\d*\s*$/.test(channel)

/** The page that the link opens; undefined for the bank tab. The level game is part of another build. */
export const targetOf = ({ pageCode, articleId, activityFlag }: PromotionLink, brand: Pick<PromotionBrand, 'hasLevelGame'>): string | undefined => ({
  2: ownPageOr('/pages/mochu_yw/doc/index/index', Pages.MATERIALS_HOME),
  3: paperList('mock'),
  4: paperList('past'),
  5: paperList('points'),
  6: Pages.DAILY_PRACTICE,
  7: ownPageOr('/pages/mochu_yw/course/index/index', Pages.COURSE_TAB),
  8: paperList('predicted'),
  [QUESTION_PAGE]: `${Pages.OUTSIDE_QUESTION}?questionId=${articleId}`,
  10: `${Pages.ESTIMATIONS}?actId=${activityFlag}`,
  11: ownPageOr('/pages/mochu_yw/exam/index/index', Pages.BANK_HOME),
  12: `${Pages.PACKAGE}?id=${articleId}`,
  13: `${Pages.EXAM_ROOM}?helpId=${articleId}`,
  14: brand.hasLevelGame ? `/sub/level_game/main/index/index?helpId=${articleId}` : paperList('points', { isJdmt: 1 }),
})[pageCode]
