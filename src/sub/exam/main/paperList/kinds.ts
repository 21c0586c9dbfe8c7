import type { SubjectRow } from '@/api/common'
import { PaperType } from '@/api/paper'
import { PaperList } from '@/config/pages'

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

const kinds: Record<typeof PaperList[keyof typeof PaperList], ListKind> = {
  [PaperList.mock]: { text: '模拟考试', examCode: 'mnsj', paperType: PaperType.mock, isFilled: ({ mcounts }) => !!mcounts },
  [PaperList.past]: { text: '历年真题', examCode: 'lnzt' },
  [PaperList.points]: { text: '考点练习', examCode: 'kdlx', isFilled: ({ lcounts }) => !!lcounts, showsNamedSubject: true },
  [PaperList.predicted]: { text: '考前密押', examCode: 'mnsj', paperType: PaperType.predicted, isFilled: () => true },
  [PaperList.computer]: { text: '人机对话', examCode: 'mnsj', paperType: PaperType.mock },
}

/** By the number in a page's address, which may name none. */
export const paperTypeList: Record<number, ListKind | undefined> = kinds
