import type { SubjectRow } from '@/api/common'
import { PaperType } from '@/api/paper'
import { PaperList } from '@/config/pages'

export interface ListKind {
  text: string
  /** The way to practise that it is, as the bank home names it. */
  examCode: string
  /** Free papers say so. */
  tellsFree: boolean
  /** Which papers come page by page. */
  paperType?: PaperType
  /** Whether a subject has anything to show; without this, the chosen subject is shown unasked. */
  isFilled?: (subject: SubjectRow) => boolean
  /** Who has chosen no exam yet sees the subject that the address names. */
  showsNamedSubject?: boolean
}

export const listKinds: Record<PaperList, ListKind> = {
  [PaperList.mock]: { text: '模拟考试', examCode: 'mnsj', tellsFree: true, paperType: PaperType.mock, isFilled: ({ mcounts }) => !!mcounts },
  [PaperList.past]: { text: '历年真题', examCode: 'lnzt', tellsFree: true },
  [PaperList.points]: { text: '考点练习', examCode: 'kdlx', tellsFree: false, isFilled: ({ lcounts }) => !!lcounts, showsNamedSubject: true },
  [PaperList.predicted]: { text: '考前密押', examCode: 'mnsj', tellsFree: false, paperType: PaperType.predicted, isFilled: () => true },
  [PaperList.computer]: { text: '人机对话', examCode: 'mnsj', tellsFree: false, paperType: PaperType.mock },
}

/** By the number in a page's address, which may name none. */
export const paperTypeList: Record<number, ListKind | undefined> = listKinds
