/** The banks that users make themselves: their questions, and the documents that fill them. */
import type { DateTimeObject, PageQuery } from './endpoint'
import type { DraftQuestion, ListedQuestion, QuestionType, RightAnswer, Stem } from './question'

export const BANK_NAME_LENGTH = 20

/** No document and no paste brings more. */
export const MOST_QUESTIONS = 2000

/** What the reading of a document answers in place of the number of its questions. */
export const ParseResult = { tooMany: -2000, unreadable: -1 } as const

/** The `orderType` of manual imports. */
export const IMPORT_ORDER = 8

export interface PersonBank {
  id: number
  tikuName: string
  xcounts?: number
  isTop: number
  createTime?: DateTimeObject
  /** When it was last practised. */
  testTime?: DateTimeObject
}

/** The same bank in the form of a class. */
export interface UploadedBank {
  id: number
  className: string
  shortName?: string
  createTime: DateTimeObject
}

/** With an `id` it takes the place of that question. The tag of its picture stands at the end of the title. */
export interface PersonQuestion extends DraftQuestion {
  id?: number
  imgSrc?: string | null
}

/** A question as it is read back to be changed. */
export interface SavedQuestion {
  title: string
  questionType: QuestionType
  answerAnalysis?: string
  imgSrc?: string | null
  stem?: Stem
  answer?: RightAnswer
  /** Its first list holds the texts of the blanks. */
  answerList?: string[][]
}

export interface OwnQuestionQuery extends PageQuery {
  tikuId: number
  /** Words of the title. */
  askTitle: string
}

export interface OwnQuestionRow extends ListedQuestion {
  id: number
}

/** "self": the service reads the document; "system": its staff do. */
export type UploadType = 'self' | 'system'

/** A field of our own: what comes again under the key of one of the user's latest saves is answered again, not done again. */
export interface Repeatable {
  saveKey?: number
}

export interface QuestionSave extends Repeatable {
  /** The bank. */
  id: number
  askList: PersonQuestion[]
}

export interface NewBank extends Repeatable {
  tikuName: string
  introduction: string
}

export interface BankDocument extends Repeatable {
  /** The bank. */
  id: number
  fileName: string
  fileUrl: string
  uploadType?: UploadType
}

export interface UploadRecord {
  id: number
  /** The bank. */
  userUploadId: number
  tikuName: string
  isTop?: number
  fileName: string
  status: 'PENDING' | 'FINISHED' | 'REJECTED'
  /** How many questions it has added. */
  xcounts?: number
  /** A field of our own: how many of them have no answer. */
  unanswered?: number
  rejectReason?: string
  createTime: DateTimeObject
  finishTime?: DateTimeObject
}

export interface UploadExplanation {
  title?: string
  content?: string[]
}

export interface UploadFaqItem {
  title: string
  /** HTML. */
  content: string
}

export interface ImportPackage {
  id: number
  packageName: string
  /** In fen. */
  price: number
}

/** Only its reason tells that a document was refused for want of a bought import. */
export const lacksPurchase = ({ status, rejectReason }: { status: string, rejectReason?: string | null }) =>
  status === 'REJECTED' && !!rejectReason?.includes('购买')

export const pictureTag = (address: string) => `<img src="${address.replace(/[&"<>]/g, mark => `&#${mark.charCodeAt(0)};`)}">`

/** The address of the last picture of a title. */
export const pictureIn = (title: string) => [...title.matchAll(/<img\s[^<>]*?src="([^"<>]*)"/gi)].at(-1)?.[1]
  .replace(/&#(\d+);/g, (_, code) => String.fromCharCode(code))

/** A question of a personal bank, as uploaded by its user. */
export interface UserQuestion {
  id: number
  title: string
  /** JSON text, as is `answerContent`. */
  content: string
  questionType: QuestionType
  status: string
  isAnswer: number
  answerContent: string
  answerAnalysis: string
  gxQuestionId: number
  gxSort: number
  gxContent: string
  userId: number
  userUploadId: number
}
