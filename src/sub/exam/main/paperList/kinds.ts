import type { SubjectRow } from '@/api/common'
import { PaperType } from '@/api/paper'

/** The kinds of list, as addresses name them. */
export const Pid = { mock: 0, past: 1, points: 2, predicted: 22, computer: 23 } as const

export interface ListKind {
  text: string
  /** The way to practise that it is, as the bank home names it. */
  examCode: string
  /** Which papers come page by page. */
  paperType?: PaperType
  /** Whether a subject has anything to show; without this, the chosen subject is shown unasked. */
  isFilled?: (subject: SubjectRow) => boolean
  /** Who has chosen no exam yet sees the subject that the address names. */
  showsNamedSubject?: boolean
}

export const paperTypeList: Record<number, ListKind | undefined> = {
  [Pid.mock]: { text: '模拟考试', examCode: 'mnsj', paperType: PaperType.mock, isFilled: ({ mcounts }) => !!mcounts },
  [Pid.past]: { text: '历年真题', examCode: 'lnzt' },
  [Pid.points]: { text: '考点练习', examCode: 'kdlx', isFilled: ({ lcounts }) => !!lcounts, showsNamedSubject: true },
  [Pid.predicted]: { text: '考前密押', examCode: 'mnsj', paperType: PaperType.predicted, isFilled: () => true },
  [Pid.computer]: { text: '人机对话', examCode: 'mnsj', paperType: PaperType.mock },
}
