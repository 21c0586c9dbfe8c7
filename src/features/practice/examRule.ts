import type { TestMode } from '@/api/attempt'
import { getTotalNum } from '@/utils/bus/comm/examChoices'
import { $cache } from '@/utils/cache/userCache'

/** The practices that have a rule: in sequence, by question type, intelligent, by knowledge point, of wrong questions. */
export type RuleCode = 'sxlx' | 'txzl' | 'znct' | 'kdlx' | 'ctj'

export interface ExamRuleRecord {
  /** Questions a paper; `questionCount` says how many of them the user may have. */
  totalNum?: number
  /** The question type of an intelligent paper; empty for all. */
  specType?: string
  /** In which wrong questions are done again. */
  testMode?: TestMode
  /** The premium set is chosen. */
  isJingPin?: boolean
}

/** The rule of one practice in one subject, as this phone keeps it. Without a subject it is the chosen one's. */
export function examRule(code: RuleCode, subjectId?: number | string) {
  const key = { suffix: `${code}${Number(subjectId) || ($cache.getExamClass()?.tid ?? 0)}` }
  const read = (): ExamRuleRecord => $cache.getStorageSync<ExamRuleRecord>('Exam.EXAM_RULE_NEW', key) || {}
  return {
    read,
    /** The other fields stay. */
    change: (fields: ExamRuleRecord) => $cache.setStorageSync('Exam.EXAM_RULE_NEW', { ...read(), ...fields }, key),
    questionCount: (isMember: boolean) => getTotalNum(read().totalNum, isMember),
  }
}
