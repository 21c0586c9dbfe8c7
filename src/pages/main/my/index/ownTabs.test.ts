/*
 * Checks the tabs that `ownTabs` returns under two rules, with replies of the service replaced by
 * fixed values.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import type { Tab } from './ownTabs'
import { ownTabs } from './ownTabs'

const namesAfter = async (names: string[], rule: Parameters<typeof ownTabs>[1]) =>
  (await ownTabs(names.map(text => ({ text }) as Tab), rule)).map(({ text }) => text)

// The AI exam ids are kept as page data. Without this reset, a list from an earlier case would be
// used instead of the mocked reply.
beforeEach(() => {
  localStorage.clear()
  $cache.setPageData('Comm.AI_EXAM_ID', null)
})

// With an empty course list, the rule fails before the promotion is looked at, so no tab is added.
it.each([
  [[{ id: 1 }], ['搜题', '刷题', '课程', '我的'], true],
  [[], ['搜题', '刷题', '我的'], false],
])('shows the course tab to users from a promotion if the subject has courses: %j', async (courses, names, isOffered) => {
  $cache.setChannelInfo({ ofcuid: '7' })
  $cache.setExamClass({ sid: 101, tikuType: 'system' })
  vi.spyOn($req, 'getData').mockResolvedValue(courses)
  expect(await namesAfter(['搜题', '刷题', '我的'], 'subjectCourses')).toEqual(names)
  expect($cache.getPageData('Course.IS_SHOW_COURSE')).toBe(isOffered)
})

// Exam 31181 has no shop tab and is not in the AI list, so both tabs go. The text '101' must match
// the number 101, and a null reply counts as no AI exams.
it.each([
  [31181, ['101'], ['我的']],
  [101, ['101'], ['课程超市', 'AI智学', '我的']],
  [101, null, ['课程超市', '我的']],
])('for the exam %i, if the exams %j have AI, shows the tabs %j', async (sid, withAi, names) => {
  $cache.setExamClass({ sid })
  vi.spyOn($req, 'getData').mockResolvedValue(withAi)
  expect(await namesAfter(['课程超市', 'AI智学', '我的'], 'exam')).toEqual(names)
})
