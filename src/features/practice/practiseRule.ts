import { TestMode, TestType } from '@/api/attempt'
import { Category } from '@/api/practice'
import { $cache } from '@/utils/cache/userCache'

export const ALL_TYPES = -1

/** The kinds of practice whose rules the rule page can store. */
export const RuleKind = { point: 2, intelligent: TestType.intelligent } as const

/** The choices on the rule page. All of them are open to users without a membership. */
export interface PractiseRule {
  questionCount: number
  questionType: number
  /** A `Category`. */
  testType: number
  mode: TestMode
}

const KEYS: Record<number, string> = { [RuleKind.point]: 'Exam.EXAM_RULE', [RuleKind.intelligent]: 'Exam.EXAM_RULE_FAST' }

const chosenType = (questionType: number) => questionType === ALL_TYPES ? undefined : questionType

/** The rule for a kind of practice in a subject, which is stored on the phone. Kinds without a stored rule have the defaults. */
export function practiseRule(kind: number, subjectId: number) {
  const store = (record: object) => KEYS[kind] && $cache.setStorageSync(KEYS[kind], record, { suffix: subjectId })

  function read(): PractiseRule {
    const stored = KEYS[kind] && $cache.getStorageSync<Partial<PractiseRule>>(KEYS[kind], { suffix: subjectId })
    const { questionCount, questionType = ALL_TYPES, testType, mode } = stored || {}
    return {
      questionCount: questionCount || 10,
      questionType,
      testType: testType || Category.open,
      mode: mode === TestMode.recite ? mode : TestMode.exam,
    }
  }

  return {
    read,
    write: (rule: PractiseRule) => store({ ...rule, questionType: chosenType(rule.questionType) }),
    forget: () => store({}),
  }
}

/** The fields of the rule in the request for an exercise. */
export const ruleFields = ({ questionCount, questionType, testType }: PractiseRule) =>
  ({ questionCount, questionType: chosenType(questionType), testType: testType === Category.all ? undefined : testType })
