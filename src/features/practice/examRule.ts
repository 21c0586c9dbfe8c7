import type { TestMode } from '@/api/attempt'
import { getTotalNum } from '@/utils/bus/comm/examChoices'
import { $cache } from '@/utils/cache/userCache'

/** The practices that have a rule, in this order: sequence, question type, intelligent, knowledge point, wrong questions. */
export type RuleCode = 'sxlx' | 'txzl' | 'znct' | 'kdlx' | 'ctj'

export interface ExamRuleRecord {
  /** Number of questions in a paper, as the user chose it. Use `questionCount`, which also checks the membership. */
  totalNum?: number
  /** The question type of an intelligent paper; empty for all types. */
  specType?: string
  /** The mode for practising wrong questions. */
  testMode?: TestMode
  /** Whether the user practises the premium set. */
  isJingPin?: boolean
}

/** The user's rule for a practice in a subject, which is stored on the phone. Without `subjectId`, the chosen subject is meant. */
export function examRule(code: RuleCode, subjectId?: number | string) {
  const key = { suffix: `${code}${Number(subjectId) || ($cache.getExamClass()?.tid ?? 0)}` }
  const read = (): ExamRuleRecord => $cache.getStorageSync<ExamRuleRecord>('Exam.EXAM_RULE_NEW', key) || {}
  return {
    read,
    /** Stores the given fields, and keeps all others. */
    change: (fields: ExamRuleRecord) => $cache.setStorageSync('Exam.EXAM_RULE_NEW', { ...read(), ...fields }, key),
    questionCount: (isMember: boolean) => getTotalNum(read().totalNum, isMember),
  }
}
