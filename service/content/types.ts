/** The types in which the sample content is written, and a short function for each kind of question. */
import { QuestionType } from '@/api/question'

export { QuestionType }

/**
 * The options: HTML by letter, in the order in which they are shown. Judgements have
 * "Y" and "N". The texts are empty if a picture shows the options.
 */
export type Options = Record<string, string>

export interface Question {
  id: number
  subjectId: number
  /** The knowledge point, always one of the lowest level. */
  pointId: number
  type: QuestionType
  /** HTML. The options, the material and the analysis are HTML too, but written answers are plain text. */
  stem: string
  /** One group for each choice that the question asks for. Empty if the answer has to be written. */
  optionGroups: Options[]
  /**
   * The right letters of each option group, such as "AC", a text for each blank, or
   * the one written answer. Empty if nobody knows the answer yet.
   */
  answers: string[]
  analysis: string
  difficulty: 1 | 2 | 3
  /** The year of the past paper that contains the question. Undefined for questions that are only for practice. */
  year?: number
  /** The code of the province, if the question is only in the bank of one province. */
  region?: string
  /** Whether the question belongs to the premium set, which can also be practised alone. */
  isPremium?: boolean
  /** A teacher's advice for remembering the answer, as HTML. Only some brands show it. */
  commentary?: string
  /** The id of the video in which a teacher explains the question. */
  videoId?: number
  /** The text of a case. All questions of the case have the same text and follow one another. */
  material?: string
}

/** Level 1 is a chapter, level 2 a section, and level 3 a point with questions. An id begins with the id of the level above. */
export interface KnowledgePoint {
  id: number
  subjectId: number
  level: 1 | 2 | 3
  name: string
  /** Whether the questions of the point can be practised without a purchase. */
  isFree: boolean
  children: KnowledgePoint[]
}

/** A question as it is written, before it gets its ids. */
export type Draft = Omit<Question, 'id' | 'subjectId' | 'pointId' | 'videoId'>

/**
 * Questions by their number in the section. Never change a number: the id of a
 * question is made from it, and stored answers refer to this id.
 */
export type Drafts = Record<number, Draft>

/** Questions by the name of their section, and then of their knowledge point. */
export type Chapter = Record<string, Record<string, Drafts>>

/**
 * The chapters of a subject by name. The ids of chapters, sections and points are made
 * from their positions, so new ones have to be added at the end.
 */
export type Outline = Record<string, Chapter>

type Extra = Partial<Pick<Question, 'year' | 'difficulty' | 'region' | 'isPremium' | 'commentary'>>

const LETTERS = 'ABCDEFGHI'

const lettered = (texts: string[]): Options => Object.fromEntries(texts.map((text, at) => [LETTERS[at], text]))

const draft = (type: QuestionType, stem: string, optionGroups: Options[], answers: string[], analysis: string, extra?: Extra): Draft =>
  ({ type, stem, optionGroups, answers, analysis, difficulty: 2, ...extra })

const choice = (type: QuestionType) =>
  (stem: string, options: string[], answer: string, analysis: string, extra?: Extra) =>
    draft(type, stem, [lettered(options)], [answer], analysis, extra)

export const single = choice(QuestionType.single)
export const multiple = choice(QuestionType.multiple)
export const indefinite = choice(QuestionType.indefinite)

/** A question with several option groups, and one right option in each. */
export const grouped = (stem: string, groups: string[][], answers: string[], analysis: string, extra?: Extra) =>
  draft(QuestionType.single, stem, groups.map(lettered), answers, analysis, extra)

export const judgement = (stem: string, answer: 'Y' | 'N', analysis: string, extra?: Extra) =>
  draft(QuestionType.judgement, stem, [{ Y: '正确', N: '错误' }], [answer], analysis, extra)

export const fillIn = (stem: string, answers: string[], analysis: string, extra?: Extra) =>
  draft(QuestionType.fillIn, stem, [], answers, analysis, extra)

export const shortAnswer = (stem: string, answer: string, analysis: string, extra?: Extra) =>
  draft(QuestionType.shortAnswer, stem, [], [answer], analysis, extra)

/** A question whose answer nobody knows yet. */
export const unanswered = (stem: string, options?: string[]) => options
  ? draft(QuestionType.single, stem, [lettered(options)], [], '')
  : draft(QuestionType.shortAnswer, stem, [], [], '')

export const ofCase = (material: string, questions: Drafts): Drafts =>
  Object.fromEntries(Object.entries(questions).map(([number, question]) => [number, { ...question, material }]))

/** The HTML for a drawing from `pictures/`, which the service sends from this address. */
export const picture = (name: string, title: string) => `<br><img src="/service/pictures/${name}.svg" alt="${title}">`

/** The HTML of a table in a stem or a material. The first row is its head. */
export const table = (head: string[], ...rows: string[][]) => {
  const row = (cells: string[], tag: string) => `<tr>${cells.map(cell => `<${tag}>${cell}</${tag}>`).join('')}</tr>`
  return `<table>${row(head, 'th')}${rows.map(cells => row(cells, 'td')).join('')}</table>`
}
