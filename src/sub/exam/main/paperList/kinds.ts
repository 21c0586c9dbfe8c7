import type { SubjectRow } from '@/api/common'
import { PaperType } from '@/api/paper'
import { PaperList } from '@/config/pages'

export interface ListKind {
  text: string
  /** The code of this practice on the home of a bank. */
  examCode: string
  /** Whether free papers are marked as free. */
  tellsFree: boolean
  /** The type of the papers, for lists that are loaded page by page. */
  paperType?: PaperType
  /** Whether a subject has anything to show. Without this function, the chosen subject is always shown. */
  isFilled?: (subject: SubjectRow) => boolean
  /** Whether users without an exam see the subject that is named in the address. */
  showsNamedSubject?: boolean
}

export const listKinds: Record<PaperList, ListKind> = {
  [PaperList.mock]: { text: '模拟考试', examCode: 'mnsj', tellsFree: true, paperType: PaperType.mock, isFilled: ({ mcounts }) => !!mcounts },
  [PaperList.past]: { text: '历年真题', examCode: 'lnzt', tellsFree: true },
  [PaperList.points]: { text: '考点练习', examCode: 'kdlx', tellsFree: false, isFilled: ({ lcounts }) => !!lcounts, showsNamedSubject: true },
  [PaperList.predicted]: { text: '考前密押', examCode: 'mnsj', tellsFree: false, paperType: PaperType.predicted, isFilled: () => true },
  [PaperList.computer]: { text: '人机对话', examCode: 'mnsj', tellsFree: false, paperType: PaperType.mock },
}

/** The same table for any number, because a page's address may have a number without a list. */
export const paperTypeList: Record<number, ListKind | undefined> = listKinds
