import { HAS_ONE_EXAM, PLAIN_CATALOGUE, SCHOOLS } from './bankBrand'
import { Pages } from './pages'
import type { BrandSettings } from './siteConfig'
import { siteConfig } from './siteConfig'

/** The coloured head of the course tab. */
export interface BrandHead {
  /** The exam's name or the major's, and the catalogue that a tap on it opens. */
  name: 'sname' | 'mname'
  opens?: string
  hasRegion: boolean
  /** All subjects stand side by side, in place of the chosen one with its button. */
  hasSubjectStrip?: boolean
}

/** How the brands differ in their courses. */
export interface CourseBrand {
  head?: BrandHead
  /** The tab is about the user's own courses, not about what is on offer. */
  isStudyTab?: boolean
  /** What must be chosen before the tab shows anything; such a tab asks anew at every show. */
  needs?: 'region' | 'major' | 'subject'
  /** Whose courses the tab offers: the subject's, the brand's own selection, or the site's best and no others. */
  offers: 'subject' | 'brand' | 'site'
  /** A link to the tab names the region, and the subject list needs no exam. */
  isRegionFirst?: boolean
  shortcutsCode?: string
  studentAd?: string
  hidesSearchPackages?: boolean
  hidesPackageDiscounts?: boolean

  /** What the list holds: the subject's courses, the brand's own selection, or all of the exam at once. */
  list: 'subject' | 'brand' | 'exam'
  selectsByRegion?: boolean
  hidesRegionInList?: boolean
  /** A search stays within the configured exam, or within the user's. */
  searchesIn?: 'configured' | 'stored'
  searchesAllRegions?: boolean
  hotSearchCode?: string

  /** For the exams that the remote settings name, a lesson comes with materials and an exercise. */
  hasStudyTabs?: boolean
  /** Handouts are read on the course's page. */
  readsHandoutsInPlace?: boolean
  /** The corner of a course's page shares it, and its visits are counted. */
  promotesCourses?: boolean
  detailAd?: string
  buysOnProductPage?: boolean
  /** A tap on a locked lesson asks first, and then leads to the product page. */
  asksAtLockedLesson?: boolean
  showsCouponCard?: boolean
  /** Who has no coupon is offered one, in place of the price of customer service. */
  givesCoupon?: boolean
  /** Also the courses that come only with a package are asked about in the chat, not in WeChat. */
  consultsInChat?: boolean
  packagesBySubject?: boolean
}

const plain: CourseBrand = { offers: 'subject', list: 'subject' }

const EXAM_HEAD: BrandHead = { name: 'sname', opens: `${PLAIN_CATALOGUE}?sourcePage=courseIndex`, hasRegion: true }

const ownSelection: Partial<CourseBrand> = { offers: 'brand', list: 'brand', shortcutsCode: undefined }
const school: Partial<CourseBrand> = { ...ownSelection, head: EXAM_HEAD, searchesIn: 'configured', consultsInChat: true }

const sites: Record<number, Partial<CourseBrand>> = {
  34: {
    head: { name: 'sname', opens: `${Pages.CATALOGUE}?sourcePage=courseIndex`, hasRegion: true, hasSubjectStrip: true },
    isStudyTab: true,
    studentAd: 'jfc_app_courseIndexadv',
    hotSearchCode: 'jfc_app_courseHotSearch',
    promotesCourses: true,
    detailAd: 'jfc_app_courseDetailAd',
    asksAtLockedLesson: true,
    givesCoupon: true,
  },
  48: {
    ...school,
    head: { name: 'mname', opens: `${SCHOOLS}?sourcePage=courseIndex`, hasRegion: true },
    needs: 'major',
    isRegionFirst: true,
    studentAd: 'mochu_mczk_courseIndexAd',
    hidesRegionInList: true,
    searchesAllRegions: true,
  },
  49: {
    ...school,
    ...HAS_ONE_EXAM && { head: { name: 'sname', hasRegion: true }, needs: 'subject', isRegionFirst: true },
    studentAd: 'mochu_mczsb_courseIndexAd',
    selectsByRegion: true,
  },
  50: {
    list: 'brand',
    searchesIn: 'configured',
    searchesAllRegions: true,
    hasStudyTabs: true,
    readsHandoutsInPlace: true,
    buysOnProductPage: true,
    showsCouponCard: true,
  },
  53: { ...ownSelection, head: EXAM_HEAD, needs: 'region', hidesRegionInList: true },
}

const forms: Record<string, Partial<CourseBrand>> = {
  tkptmj: { studentAd: 'thz_thzapp_courseIndexadv506', searchesIn: 'stored', packagesBySubject: true },
  tkxcx: { studentAd: undefined },
  jfctkpt: { searchesIn: 'stored' },
}

function courseBrandOf({ siteId, appId = 0, appName, appPtType = '' }: BrandSettings): CourseBrand {
  const site = sites[siteId] ?? {}
  const apps: Record<number, Partial<CourseBrand>> = {
    166736: { head: { ...EXAM_HEAD, ...site.head, hasRegion: false }, hidesPackageDiscounts: true, givesCoupon: true },
    166854: { studentAd: undefined, shortcutsCode: undefined, hidesSearchPackages: true, ...site.offers && { offers: 'site' } },
  }
  return {
    ...plain,
    shortcutsCode: `thz_header_class_${appName === '题海舟找答案' ? 'blue' : 'green'}_config`,
    ...siteId === 1 && { studentAd: 'thz_thzapp_courseIndexadv0822' },
    ...forms[appPtType],
    ...site,
    ...apps[appId],
    ...siteId === 34 && appPtType === 'jfctkpt' && { list: 'exam', hotSearchCode: undefined },
  }
}

export const courseBrand = courseBrandOf(siteConfig)
