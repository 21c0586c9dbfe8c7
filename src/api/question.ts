/** Types and rules for questions, as search, banks, tests and materials return them. */

/** The codes of the types of questions. A `Stem` has the code as text. */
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

/** The form of an answer: one or several letters for each option group, "Y" or "N", one text, or a text for each blank. */
export type AnswerForm = 'letter' | 'letters' | 'verdict' | 'text' | 'blanks'

/** `isWritten`: the user types the answer. `takesSeveral`: more than one option of a group may be right. */
const FORMS: Record<AnswerForm, { isWritten: boolean, takesSeveral: boolean }> = {
  letter: { isWritten: false, takesSeveral: false },
  letters: { isWritten: false, takesSeveral: true },
  verdict: { isWritten: false, takesSeveral: false },
  text: { isWritten: true, takesSeveral: false },
  blanks: { isWritten: true, takesSeveral: false },
}

interface TypeTraits {
  name: string
  /** Part of the file names of the type's two pictures. */
  icon: string
  answer: AnswerForm
}

/** Data about each type, for app and service. For a new type, the compiler and `tests/questionTypes.test.ts` report what is missing. */
const TYPES = {
  [QuestionType.single]: { name: '单选题', icon: 'dx', answer: 'letter' },
  [QuestionType.multiple]: { name: '多选题', icon: 'dxt', answer: 'letters' },
  [QuestionType.judgement]: { name: '判断题', icon: 'pdt', answer: 'verdict' },
  [QuestionType.shortAnswer]: { name: '主观题', icon: 'zgt', answer: 'text' },
  [QuestionType.indefinite]: { name: '不定项', icon: 'bdx', answer: 'letters' },
  [QuestionType.fillIn]: { name: '填空题', icon: 'tkt', answer: 'blanks' },
} as const satisfies Record<QuestionType, TypeTraits>

export type TypeIcon = typeof TYPES[QuestionType]['icon']

/** For types that are not in the table, which other services may send. They have no name, and users can choose any options. */
const UNKNOWN: TypeTraits = { name: '', icon: 'pdt', answer: 'letters' }

export const traitsOf = (type?: QuestionType): TypeTraits => TYPES[type!] ?? UNKNOWN

/** Makes a table with a value for each type. */
export const byType = <Value>(valueOf: (type: QuestionType) => Value): Record<number, Value> =>
  Object.fromEntries(Object.values(QuestionType).map(type => [type, valueOf(type)]))

export const isWritten = (type?: QuestionType) => FORMS[traitsOf(type).answer].isWritten
export const takesSeveral = (type?: QuestionType) => FORMS[traitsOf(type).answer].takesSeveral

/** The options of a judgement are "Y" and "N". The app shows them as a tick and a cross, or as words. */
export const isJudgement = (type?: QuestionType) => traitsOf(type).answer === 'verdict'

export const hasBlanks = (type?: QuestionType) => traitsOf(type).answer === 'blanks'

/** Separates the texts of the blanks when an answer is sent as one text. */
export const BLANK_END = '@#@'

/** A text as its user typed it. Own banks store "<" as "＜", because "<" can begin a tag. */
export const asTyped = (text: string) => text.replaceAll('＜', '<')

/** Beside these characters, a blank has no meaning. Beside a quote it may have one. */
const SIGN = String.raw`(?!["'])[\p{Script=Han}\p{P}\p{S}\p{No}]`

/** The first group keeps its blanks: a quoted text in code, such as ", ", or the beginning of a command such as "ls -l". */
const BLANK_AT_SIGN = new RegExp(`("[^"\\p{Script=Han}]*"|\\B'[^']*'|[a-z]{2} (?=-+[a-z]))|(${SIGN}) | (?=${SIGN})`, 'giu')

/** A written answer without everything that depends only on the keyboard. */
const asCompared = (text: string) => text
  .replace(/[\u3000\uFF00-\uFFEF]/g, wide => wide.normalize('NFKC')) // only wide characters, or 10³ would become 103
  .replace(/[‘’]/g, '\'')
  .replace(/[“”]/g, '"')
  .replaceAll('。', '.')
  .replace(/\s+/g, ' ')
  .trim()
  .replace(/([^.\s])\.$/, '$1')
  .replace(BLANK_AT_SIGN, '$1$2')
  .replace(/(.)、(?=.)|(\p{Script=Han});(?=\p{Script=Han})/gu, '$1$2,') // between the items of a list
  .replace(/^([^a-z]*\d) (?=[a-z])/i, '$1') // 5 kg, but a command such as "head -n 5 a" keeps its blanks
  .replace(/[₀-₉㎀-㏟]|m[²³]|[²³]?[⁺⁻]/g, sign => sign.normalize('NFKC')) // H₂O, ㎡, m² and Ca²⁺, but x² is not x2
  .replaceAll('∶', ':') // the ratio sign
  .replaceAll('−', '-') // the minus sign
  .replace(/([\d%°℃])[~–—]+(?=\d)/g, '$1-') // a range, such as 5%～7%

/** Both lists have the letters of each option group, or a text for each blank. An empty answer is never right. */
export function isRightAnswer(given: string[], right: string[]): boolean {
  const places = Math.max(given.length, right.length)
  const isSame = (at: number) => asCompared(given[at] ?? '') === asCompared(right[at] ?? '')
  return given.some(text => text.trim()) && Array.from({ length: places }, (_, at) => at).every(isSame)
}

export interface Stem {
  type?: string
  title?: string
  /** HTML, like the options. */
  content?: string
  /** Whether the options are texts. If not, they are in a picture, and the question's `optionNum` tells their number. */
  isParse?: boolean
  /** The options by letter, in order. The letters of a judgement are "Y" and "N". */
  option?: Record<string, string>
  /** In place of `option`, for a question with several groups of options. */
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
  /** Number of options in each group, such as "4,4". In a review the field is called `optionsNum`. */
  optionNum?: string
  optionsNum?: string
  answer?: RightAnswer
  /** The letters of each option group, or the texts of the blanks. Own banks join these texts with "@#@". */
  myAnswer?: string[]
  analysis?: string
  /** Used if `analysis` is missing and, for a written answer, if `answer` is missing. */
  answerAnalysis?: string
  /** The knowledge points. In a review the field is called `loreList`. */
  lorenameList?: string[]
  loreList?: { loname: string }[]
  /** The text of a case, which several questions share. */
  materialContext?: string
  /** The brand's own commentary, as HTML. */
  dbExt?: string
  /** Id of the video that explains the question. */
  videoId?: number
}

/** The fields about the explanation, which all kinds of questions have. */
type Explained = 'questionType' | 'lorenameList' | 'materialContext' | 'dbExt' | 'videoId'

/** A question of a bank that is practised in order. */
export interface SequenceQuestion extends Pick<PaperQuestion, Explained | 'optionNum'> {
  /** JSON text of a `Stem`. */
  questionContent: string
  /** JSON text of a `RightAnswer`. */
  answerContent?: string
  answerAnalysis?: string
  /** Like `myAnswer` of `PaperQuestion`, but as one text. */
  userAnswer?: string
}

/** A question that is loaded by itself: a wrong or collected question, or a chapter of a study material. */
export interface StoredQuestion extends Pick<PaperQuestion, Explained | 'stem' | 'answer'> {
  questionTypeName?: string
  answerAnalysis?: string
  textAnswer?: string
}

/** A row in a list of questions: wrong questions, collected questions, or questions of the user's own bank. */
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
