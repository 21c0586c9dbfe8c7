/** Questions as the calls of search, banks, tests and materials give them. */

/** The codes of a question's type; a stem has them as texts. */
export const QuestionType = {
  single: 0,
  multiple: 1,
  judgement: 2,
  shortAnswer: 3,
  /** One or more right options: the question doesn't say how many. */
  indefinite: 4,
  fillIn: 5,
} as const

export type QuestionType = typeof QuestionType[keyof typeof QuestionType]

/** How a question is answered: a letter for each option group, or several; "Y" or "N"; a text, or one for each blank. */
export type AnswerForm = 'letter' | 'letters' | 'verdict' | 'text' | 'blanks'

/** "Written": the answer is typed, not chosen. "Several": more than one option of a group may be right. */
const FORMS: Record<AnswerForm, { isWritten: boolean, takesSeveral: boolean }> = {
  letter: { isWritten: false, takesSeveral: false },
  letters: { isWritten: false, takesSeveral: true },
  verdict: { isWritten: false, takesSeveral: false },
  text: { isWritten: true, takesSeveral: false },
  blanks: { isWritten: true, takesSeveral: false },
}

interface TypeTraits {
  name: string
  /** Stands in the names of its two pictures. */
  icon: string
  answer: AnswerForm
}

/** What app and service know of a type. What else a new one needs, the compiler and `tests/questionTypes.test.ts` name. */
const TYPES = {
  [QuestionType.single]: { name: '单选题', icon: 'dx', answer: 'letter' },
  [QuestionType.multiple]: { name: '多选题', icon: 'dxt', answer: 'letters' },
  [QuestionType.judgement]: { name: '判断题', icon: 'pdt', answer: 'verdict' },
  [QuestionType.shortAnswer]: { name: '主观题', icon: 'zgt', answer: 'text' },
  [QuestionType.indefinite]: { name: '不定项', icon: 'bdx', answer: 'letters' },
  [QuestionType.fillIn]: { name: '填空题', icon: 'tkt', answer: 'blanks' },
} as const satisfies Record<QuestionType, TypeTraits>

export type TypeIcon = typeof TYPES[QuestionType]['icon']

/** Other services may send a type that is not in the table: it has no name, and takes whichever options the user ticks. */
const UNKNOWN: TypeTraits = { name: '', icon: 'pdt', answer: 'letters' }

export const traitsOf = (type?: QuestionType): TypeTraits => TYPES[type!] ?? UNKNOWN

/** A value for each type, by its code. */
export const byType = <Value>(valueOf: (type: QuestionType) => Value): Record<number, Value> =>
  Object.fromEntries(Object.values(QuestionType).map(type => [type, valueOf(type)]))

export const isWritten = (type?: QuestionType) => FORMS[traitsOf(type).answer].isWritten
export const takesSeveral = (type?: QuestionType) => FORMS[traitsOf(type).answer].takesSeveral

/** Its options are "Y" and "N". They show as a tick and a cross, or in words. */
export const isJudgement = (type?: QuestionType) => traitsOf(type).answer === 'verdict'

export const hasBlanks = (type?: QuestionType) => traitsOf(type).answer === 'blanks'

/** Stands between the texts of the blanks where an answer travels as one text. */
export const BLANK_END = '@#@'

/** Both hold the letters of each option group, or a text for each blank. No answer is never right. */
export function isRightAnswer(given: string[], right: string[]): boolean {
  const places = Math.max(given.length, right.length)
  const isSame = (at: number) => (given[at] ?? '').trim() === (right[at] ?? '').trim()
  return given.some(text => text.trim()) && Array.from({ length: places }, (_, at) => at).every(isSame)
}

export interface Stem {
  type?: string
  title?: string
  /** HTML, as are the options. */
  content?: string
  /** The options have texts. Otherwise a picture shows them, and the question tells how many there are. */
  isParse?: boolean
  /** By letter, in order; judgements have "Y" and "N". */
  option?: Record<string, string>
  /** For a question with several choices, in place of `option`. */
  groupOption?: Record<string, string>[]
}

export interface RightAnswer {
  /** The right letters, or a text for each blank. */
  strAnswerList?: string[]
  /** The right letters of each option group. */
  groupAnswerList?: string[][]
}

/** A question of a paper, while it is answered and when it is reviewed. */
export interface PaperQuestion {
  questionType: QuestionType
  stem?: Stem
  /** How many options each group has, such as "4,4"; a review has it as `optionsNum`. */
  optionNum?: string
  optionsNum?: string
  answer?: RightAnswer
  /** The letters of each option group; the blanks of a question of the user's own stand in one text, between "@#@". */
  myAnswer?: string[]
  analysis?: string
  /** Stands in for an `answer` that is missing. */
  answerAnalysis?: string
  /** Knowledge points; a review has them as `loreList`. */
  lorenameList?: string[]
  loreList?: { loname: string }[]
  /** Of a case: its questions share the text. */
  materialContext?: string
  /** The brand's own commentary, as HTML. */
  dbExt?: string
  /** Of the video that explains the question. */
  videoId?: number
}

/** What explains a question, wherever it comes from. */
type Explained = 'questionType' | 'lorenameList' | 'materialContext' | 'dbExt' | 'videoId'

/** A question of a bank that is practised in order. */
export interface SequenceQuestion extends Pick<PaperQuestion, Explained | 'optionNum'> {
  /** JSON text of a `Stem`. */
  questionContent: string
  /** JSON text of a `RightAnswer`. */
  answerContent?: string
  answerAnalysis?: string
  /** Like `myAnswer` of a paper, in one text. */
  userAnswer?: string
}

/** A question that is looked up by itself: a wrong or collected one, or a chapter of a study material. */
export interface StoredQuestion extends Pick<PaperQuestion, Explained | 'stem' | 'answer'> {
  questionTypeName?: string
  answerAnalysis?: string
  textAnswer?: string
}

/** A row of a list of questions: wrong ones, collected ones, those of one's own bank. */
export interface ListedQuestion {
  /** HTML, as is `collectTitle`. */
  title?: string
  collectTitle?: string
  stem?: Stem | null
}

/** A question that the user writes or pastes for a bank of their own. */
export interface DraftQuestion {
  title: string
  questionType: QuestionType
  option?: Record<string, string>
  strAnswerList?: string[]
  /** The explanation. */
  jiexiText?: string
}
