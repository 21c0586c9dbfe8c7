import type { PaperYearGroup } from '@/api/paper'

/** The tabs of the past papers. Papers without a year are shown only in the tab 全部. */
export function yearTabsOf(groups: PaperYearGroup[], withAll: boolean) {
  const tabs = groups.map(({ paperYear: year, realList: papers = [] }) => ({ year, text: `${year}年`, papers }))
  const all = { year: 0, text: '全部', papers: tabs.flatMap(({ papers }) => papers) }
  return [...withAll ? [all] : [], ...tabs.filter(({ year }) => year > 0)]
}
