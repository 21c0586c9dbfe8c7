import { TestMode, TestType } from '@/api/attempt'
import { Category } from '@/api/practice'
import { $cache } from '@/utils/cache/userCache'

export const ALL_TYPES = -1

/** What the rule page has a rule for. */
export const RuleKind = { point: 2, intelligent: TestType.intelligent } as const

/** What is chosen on the rule page, which sets no limits. */
export interface PractiseRule {
  questionCount: number
  questionType: number
  /** A `Category`. */
  testType: number
  mode: TestMode
}

const KEYS: Record<number, string> = { [RuleKind.point]: 'Exam.EXAM_RULE', [RuleKind.intelligent]: 'Exam.EXAM_RULE_FAST' }

const chosenType = (questionType: number) => questionType === ALL_TYPES ? undefined : questionType

/** The rule of one kind in one subject, as this phone keeps it. Other kinds keep none, and read as the defaults. */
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

/** What the request for an exercise says of the rule. */
export const ruleFields = ({ questionCount, questionType, testType }: PractiseRule) =>
  ({ questionCount, questionType: chosenType(questionType), testType: testType === Category.all ? undefined : testType })
