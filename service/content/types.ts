/** The sample content in the form in which it is written, and a short way to write each kind of question. */
import { QuestionType } from '@/api/question'

export { QuestionType }

/** Letter to HTML, in the order shown. Judgements have "Y" and "N"; a text is empty where a picture shows the options. */
export type Options = Record<string, string>

export interface Question {
  id: number
  subjectId: number
  /** The knowledge point, always one of the lowest level. */
  pointId: number
  type: QuestionType
  /** HTML, as are the options, the material and the analysis; answers in words are plain text. */
  stem: string
  /** One for each choice that the question asks for; none where the answer is written. */
  optionGroups: Options[]
  /** The right letters of each option group ("AC"), a text for each blank, or the one written answer. Empty: nobody knows it yet. */
  answers: string[]
  analysis: string
  difficulty: 1 | 2 | 3
  /** The yearly paper that holds the question; the others are for practice. */
  year?: number
  /** The code of the one province whose bank holds the question; the others are for the whole country. */
  region?: string
  /** One of the hand-picked questions, which can also be practised by themselves. */
  isPremium?: boolean
  /** A teacher's way to keep it in mind, which some brands show. HTML. */
  commentary?: string
  /** The video in which a teacher explains it. */
  videoId?: number
  /** Of a case: its questions share the text and follow one another. */
  material?: string
}

/** Level 1 is a chapter, 2 a section, 3 a point that holds questions. An id begins with the id of the level above. */
export interface KnowledgePoint {
  id: number
  subjectId: number
  level: 1 | 2 | 3
  name: string
  /** All of it can be practised without a purchase. */
  isFree: boolean
  children: KnowledgePoint[]
}

/** A question before it has its place. */
export type Draft = Omit<Question, 'id' | 'subjectId' | 'pointId' | 'videoId'>

/** Questions by their number in the section, which never changes: saved answers name a question by the id made from it. */
export type Drafts = Record<number, Draft>

/** Questions by the name of their section, then of their knowledge point. */
export type Chapter = Record<string, Record<string, Drafts>>

/** The chapters of a subject by name. Chapters, sections and points have their ids from their places, so new ones go to the end. */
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

/** One choice from each of several option groups. */
export const grouped = (stem: string, groups: string[][], answers: string[], analysis: string, extra?: Extra) =>
  draft(QuestionType.single, stem, groups.map(lettered), answers, analysis, extra)

export const judgement = (stem: string, answer: 'Y' | 'N', analysis: string, extra?: Extra) =>
  draft(QuestionType.judgement, stem, [{ Y: '正确', N: '错误' }], [answer], analysis, extra)

export const fillIn = (stem: string, answers: string[], analysis: string, extra?: Extra) =>
  draft(QuestionType.fillIn, stem, [], answers, analysis, extra)

export const shortAnswer = (stem: string, answer: string, analysis: string, extra?: Extra) =>
  draft(QuestionType.shortAnswer, stem, [], [answer], analysis, extra)

/** Asked, but not answered yet. */
export const unanswered = (stem: string, options?: string[]) => options
  ? draft(QuestionType.single, stem, [lettered(options)], [], '')
  : draft(QuestionType.shortAnswer, stem, [], [], '')

export const ofCase = (material: string, questions: Drafts): Drafts =>
  Object.fromEntries(Object.entries(questions).map(([number, question]) => [number, { ...question, material }]))

/** A drawing from `pictures/`, which the service serves under this address. */
export const picture = (name: string, title: string) => `<br><img src="/service/pictures/${name}.svg" alt="${title}">`

/** A table in a stem or a material; the first row is its head. */
export const table = (head: string[], ...rows: string[][]) => {
  const row = (cells: string[], tag: string) => `<tr>${cells.map(cell => `<${tag}>${cell}</${tag}>`).join('')}</tr>`
  return `<table>${row(head, 'th')}${rows.map(cells => row(cells, 'td')).join('')}</table>`
}
