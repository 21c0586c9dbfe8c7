/*
 * Decides which tabs the brand's own tab bar shows. Under the rule 'exam', tabs are removed
 * according to the stored exam, and nothing is noted about courses. Under other rules, the code
 * finds out whether courses are offered, stores the answer as page data and adds a course tab if
 * one is missing.
 */
import { Common, Course } from '@/api'
import type { MineBrand } from '@/config/mineBrand'
import { Pages } from '@/config/pages'
import type { Manifest } from '@/shell/manifest'
import { appConfigHelper } from '@/utils/bus/comm/appConfigHelper'
import type { ChannelInfo } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

export type Tab = Manifest['tabBar']['items'][number]

const COURSE_TAB: Tab = {
  page: Pages.COURSE_TAB,
  text: '课程',
  icon: '/static/images/tabbar/tabbar_course_a.png',
  selectedIcon: '/static/images/tabbar/tabbar_course_b.png',
}

const EXAMS_WITHOUT_SHOP = [31181, 32271]

async function aiExamIds(): Promise<number[]> {
  const known = $cache.getPageData<number[]>('Comm.AI_EXAM_ID')
  // An empty list does not count as known, so it is requested again at the next call.
  if (known?.length) return known

  const listed = await $req.getData(Common.GET_BY_CODE, 'mochu_mcyw_aiExamId')
  const ids = Array.isArray(listed) ? listed.map(Number) : []
  $cache.setPageData('Comm.AI_EXAM_ID', ids)
  return ids
}

async function tabsOfExam(tabs: Tab[]) {
  // Without a stored exam this is NaN, which is not among the exams without a shop, so the shop
  // tab stays.
  const examId = Number($cache.getExamClass()?.sid)
  const hasAi = (await aiExamIds()).includes(examId)
  return tabs.filter(({ text }) => text === '课程超市' ? !EXAMS_WITHOUT_SHOP.includes(examId) : text !== 'AI智学' || hasAi)
}

/** Returns true if no exam is chosen. */
async function subjectHasCourses() {
  const { sid, tid = 0 } = $cache.getExamClass(true) ?? {}
  if (!sid) return true

  const subject = { tclassId2: sid, tclassId3: tid, areaCode: $cache.getProvince().code ?? '' }
  return !!(await $req.getData(Course.GET_COURSE_LIST_BY_TIKU_EXAM_SUBJECT_ID, subject))?.length
}

/**
 * A subject without courses rules out everything else. After that, an install channel or the app's
 * configuration is enough, and only then is the user's own number of courses requested, for
 * signed-in users of brands with a rule.
 */
async function offersCourses(rule: MineBrand['tabsFollow']) {
  if (rule === 'subjectCourses' && !await subjectHasCourses()) return false

  const channel = $cache.getStorageSync<ChannelInfo>('Comm.CHANNEL_INFO')
  if ((channel && channel.installChannel) || Number(appConfigHelper.getAppPubConfig().isShowCourseTabBar) === 1) return true
  return !!rule && $cache.isLoginSync() && !!await $req.getData(Course.COURSE_NUM)
}

/** Returns the tabs that the brand's own tab bar shows. Also stores for other pages whether courses are offered. */
export async function ownTabs(tabs: Tab[], rule: MineBrand['tabsFollow']): Promise<Tab[]> {
  if (rule === 'exam') return tabsOfExam(tabs)

  const isOffered = await offersCourses(rule)
  $cache.setPageData('Course.IS_SHOW_COURSE', isOffered)
  // The course tab becomes the third one, for example between '刷题' and '我的'. `toSpliced` returns a
  // copy, so the caller's array stays unchanged. A course tab that is already in `tabs` stays even
  // if no courses are offered.
  return isOffered && !tabs.some(({ text }) => text === COURSE_TAB.text) ? tabs.toSpliced(2, 0, COURSE_TAB) : tabs
}
