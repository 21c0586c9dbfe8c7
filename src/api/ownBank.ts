/** Types for the banks that users make themselves: the questions, and the documents from which they are read. */
import type { DateTimeObject, PageQuery } from './endpoint'
import type { DraftQuestion, ListedQuestion, QuestionType, RightAnswer, Stem } from './question'

export const BANK_NAME_LENGTH = 20

/** The most questions that one document or one pasted text can add. */
export const MOST_QUESTIONS = 2000

/** Results of reading a document, in place of the number of questions. */
export const ParseResult = { tooMany: -2000, unreadable: -1 } as const

/** The `orderType` of manual imports. */
export const IMPORT_ORDER = 8

export interface PersonBank {
  id: number
  tikuName: string
  xcounts?: number
  isTop: number
  createTime?: DateTimeObject
  /** When the user last practised the bank. */
  testTime?: DateTimeObject
}

/** A bank of the user, with the field names of a class in the catalogue. */
export interface UploadedBank {
  id: number
  className: string
  shortName?: string
  createTime: DateTimeObject
}

/** A question to save. An `id` names the question to replace. The title ends with the HTML tag of the picture. */
export interface PersonQuestion extends DraftQuestion {
  id?: number
  imgSrc?: string | null
}

/** A saved question that the user opens to change it. */
export interface SavedQuestion {
  title: string
  questionType: QuestionType
  answerAnalysis?: string
  imgSrc?: string | null
  stem?: Stem
  answer?: RightAnswer
  /** For a question with blanks, the first list has their texts. */
  answerList?: string[][]
}

export interface OwnQuestionQuery extends PageQuery {
  tikuId: number
  /** Words to find in the titles. */
  askTitle: string
}

export interface OwnQuestionRow extends ListedQuestion {
  id: number
}

/** "self": the service reads the document. "system": the service's staff reads it. */
export type UploadType = 'self' | 'system'

/** When a request repeats the `saveKey` of a recent one, our own service returns the earlier result and saves nothing. */
export interface Repeatable {
  saveKey?: number
}

export interface QuestionSave extends Repeatable {
  /** Id of the bank. */
  id: number
  askList: PersonQuestion[]
}

export interface NewBank extends Repeatable {
  tikuName: string
  introduction: string
}

export interface BankDocument extends Repeatable {
  /** Id of the bank. */
  id: number
  fileName: string
  fileUrl: string
  uploadType?: UploadType
}

export interface UploadRecord {
  id: number
  /** Id of the bank. */
  userUploadId: number
  tikuName: string
  isTop?: number
  fileName: string
  status: 'PENDING' | 'FINISHED' | 'REJECTED'
  /** Number of questions that the document added. */
  xcounts?: number
  /** Number of these questions without an answer. Only our own service sends this field. */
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

/** Whether a document was rejected because the user had not bought the import. Only the text of the reason tells this. */
export const lacksPurchase = ({ status, rejectReason }: { status: string, rejectReason?: string | null }) =>
  status === 'REJECTED' && !!rejectReason?.includes('购买')

export const pictureTag = (address: string) => `<img src="${address.replace(/[&"<>]/g, mark => `&#${mark.charCodeAt(0)};`)}">`

/** The address of the last picture in a title. */
export const pictureIn = (title: string) => [...title.matchAll(/<img\s[^<>]*?src="([^"<>]*)"/gi)].at(-1)?.[1]
  .replace(/&#(\d+);/g, (_, code) => String.fromCharCode(code))

/** "<", or the beginning of the tag of a picture on the service, under any host name. */
const TAG = /<(?:img src="(?:https?:\/\/[^/"]*)?(\/service\/(?:upload\/files|pictures)\/[\w.-]+"))?/gi

/** Makes all tags plain text, except pictures on the service. Another server would learn who reads the question. */
export const withOwnPictures = (text: string) => text.replace(TAG, (_, address?: string) => address ? `<img src="${address}` : '＜')

/** A question of a personal bank, as uploaded by its user. */
export interface UserQuestion {
  id: number
  title: string
  /** JSON text, like `answerContent`. */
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

/** A question that was changed or deleted. A deleted one has only its ids, and 0 in place of its bank. */
export type ChangedQuestion = Partial<UserQuestion> & Pick<UserQuestion, 'id' | 'userId' | 'userUploadId'>
