import type { CacheKey } from '@/utils/cache/keys'
import { $cache } from '@/utils/cache/userCache'
import { trim } from '@/utils/comm/core/texts'

/** There is a history of searches for questions, exams and courses. All users of the phone share the three histories. */
export type HistoryKind = 'ask' | 'exam' | 'course'

const KEYS: Record<HistoryKind, CacheKey> = {
  ask: 'Ask.SEARCH_KEY_LOG',
  exam: 'Exam.EXAM_SEARCH_KEY_LOG',
  course: 'Course.COURSE_SEARCH',
}
const AT_MOST = 10

/** The keywords, newest first. */
export const readHistory = (kind: HistoryKind) => $cache.getStorageSync<string[]>(KEYS[kind]) || []

export const storeHistory = (kind: HistoryKind, keywords: string[]) => $cache.setStorageSync(KEYS[kind], keywords)

/** Stores a keyword as the newest one, without its white space. */
export function remember(kind: HistoryKind, keyword: string) {
  const newest = trim(keyword, 'all')
  const others = readHistory(kind).filter(other => other !== newest)
  storeHistory(kind, [newest, ...others].slice(0, AT_MOST))
}
