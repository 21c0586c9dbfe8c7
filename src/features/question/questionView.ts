import type { RelatedQuestion } from '@/api/ask'
import type { UserQuestion } from '@/api/ownBank'
import type { DraftQuestion, ListedQuestion, PaperQuestion, RightAnswer, SequenceQuestion, Stem, StoredQuestion } from '@/api/question'
import { BLANK_END, hasBlanks, isJudgement, isWritten, QuestionType, traitsOf } from '@/api/question'
import { log } from '@/shell/log'

export interface QuestionOption {
  letter: string
  /** HTML, like the stem, the material and the analysis. */
  text: string
}

/** A question in the form that the app displays, from any source. */
export interface QuestionView {
  type: QuestionType
  typeName: string
  stem: string
  material: string
  /** The options of each choice in the question; empty if the answer is written. */
  groups: QuestionOption[][]
  /** Whether the options have texts. Otherwise the stem has them in a picture, and only their letters are shown. */
  hasTexts: boolean
  /** Number of blanks in a fill-in question; 0 for other types. */
  blanks: number
  /**
   * The right answer: the letters of each option group ("AC"), or a text for each blank. Empty if the answer is not known.
   * Pages display the list joined by ",", and compare it with the user's answer in this form.
   */
  answers: string[]
  /** The user's answer in the same form as `answers`. */
  myAnswers: string[]
  analysis: string
  points: string[]
  /** The commentary and the video exist only for some brands. */
  commentary: string
  videoId?: number
}

/** "missed": the option is right, but was not chosen. */
export type OptionMark = 'chosen' | 'right' | 'wrong' | 'missed'

/** The common form of the records from all sources. Parts that a question does not have may be missing or null. */
interface Source {
  type: QuestionType
  /** The type name of an indefinite-choice question, which differs between pages. */
  indefinite?: string
  stem?: Stem | null
  optionCounts?: string | null
  answer?: RightAnswer | null
  myAnswers?: string[] | null
  analysis?: string | null
  points?: string[] | null
  material?: string | null
  extras?: Pick<PaperQuestion, 'dbExt' | 'videoId'>
}

const LETTERS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ'

const textOptions = (options: Record<string, string>): QuestionOption[] =>
  Object.entries(options).map(([letter, text]) => ({ letter, text: text ?? '' }))

function letterGroups(type: QuestionType, counts: string): QuestionOption[][] {
  const letters = isJudgement(type) ? 'YN' : LETTERS
  return counts.split(',').filter(Number).map(count => [...letters.slice(0, Number(count))].map(letter => ({ letter, text: '' })))
}

function textGroups({ option, groupOption }: Stem) {
  return (groupOption?.length ? groupOption : [option ?? {}]).map(textOptions).filter(group => group.length > 0)
}

function groupsOf(type: QuestionType, stem: Stem, counts: string) {
  if (isWritten(type)) return []
  return stem.isParse ? textGroups(stem) : letterGroups(type, counts)
}

function answersOf({ strAnswerList, groupAnswerList }: RightAnswer) {
  return groupAnswerList?.length ? groupAnswerList.map(letters => letters.join('')) : strAnswerList ?? []
}

/** Joins the letters of a single option group, because the service may send each letter as a text of its own. */
export const byGroup = (texts: string[], groups: QuestionOption[][]) =>
  groups.length === 1 && texts.length > 0 ? [texts.join('')] : texts

function questionView({ type, indefinite, ...source }: Source): QuestionView {
  const stem = source.stem ?? {}
  const groups = groupsOf(type, stem, source.optionCounts ?? '')
  return {
    type,
    typeName: (type === QuestionType.indefinite && indefinite) || traitsOf(type).name,
    stem: stem.content ?? '',
    material: source.material ?? '',
    groups,
    hasTexts: groups.flat().some(({ text }) => text.trim() !== ''),
    blanks: hasBlanks(type) ? Number(source.optionCounts) || 1 : 0,
    answers: byGroup(answersOf(source.answer ?? {}), groups),
    myAnswers: byGroup(source.myAnswers ?? [], groups),
    analysis: source.analysis ?? '',
    points: source.points ?? [],
    commentary: source.extras?.dbExt ?? '',
    videoId: source.extras?.videoId,
  }
}

/** The explanation replaces a missing answer only if the answer is written. Otherwise, letters in it would mark options as right. */
const spelledAnswer = ({ questionType, answerAnalysis }: PaperQuestion) =>
  isWritten(questionType) && answerAnalysis ? { strAnswerList: [answerAnalysis] } : undefined

export const paperQuestion = (question: PaperQuestion) => questionView({
  type: question.questionType,
  stem: question.stem,
  optionCounts: question.optionNum ?? question.optionsNum,
  answer: question.answer ?? spelledAnswer(question),
  myAnswers: question.myAnswer?.flatMap(text => text.split(BLANK_END)),
  analysis: question.analysis ?? question.answerAnalysis,
  points: question.lorenameList ?? question.loreList?.map(({ loname }) => loname),
  material: question.materialContext,
  extras: question,
})

/** Returns `undefined` if the text is broken. Only this part of the question is then empty. */
export function readJson<Value>(text?: string): Value | undefined {
  if (!text) return undefined

  try {
    return JSON.parse(text)
  } catch (error) {
    log.debug('A text of a question can not be read', error)
    return undefined
  }
}

export const sequenceQuestion = ({ userAnswer, ...question }: SequenceQuestion) => questionView({
  type: question.questionType,
  stem: readJson(question.questionContent),
  optionCounts: question.optionNum,
  answer: readJson(question.answerContent),
  myAnswers: userAnswer ? userAnswer.split(isWritten(question.questionType) ? BLANK_END : ',') : [],
  analysis: question.answerAnalysis,
  points: question.lorenameList,
  material: question.materialContext,
  extras: question,
})

export const storedQuestion = ({ questionTypeName, ...question }: StoredQuestion): QuestionView => {
  const view = questionView({
    type: question.questionType,
    indefinite: '不定项选择题',
    stem: question.stem,
    answer: question.answer,
    myAnswers: question.textAnswer ? [question.textAnswer] : [],
    analysis: question.answerAnalysis,
    points: question.lorenameList,
    material: question.materialContext,
    extras: question,
  })
  return { ...view, typeName: questionTypeName || view.typeName }
}

const typeOf = (stem?: Stem | null) => Number(stem?.type) as QuestionType

export const listedQuestion = ({ title, collectTitle, stem }: ListedQuestion) => questionView({
  type: typeOf(stem),
  stem: { ...stem, content: title || stem?.content || collectTitle },
})

export const draftQuestion = ({ title, questionType, option, strAnswerList, jiexiText }: DraftQuestion) => questionView({
  type: questionType,
  stem: { content: title, isParse: true, option },
  answer: { strAnswerList },
  analysis: jiexiText,
})

/** Some search results have the beginning of the question only in their title. */
function titledContent({ title, content, isParse }: Stem) {
  const lacksTitle = title && content && !isParse && !content.startsWith(title)
  return lacksTitle ? `<p>${title}</p>${content}` : content
}

/** A question from the search always has its options as texts. Some pages do not want the title in the stem. */
export const searchedQuestion = ({ stem }: { stem: Stem }, { withTitle = true } = {}) => questionView({
  type: typeOf(stem),
  indefinite: '不定项题',
  stem: { ...stem, content: withTitle ? titledContent(stem) : stem.content, isParse: true },
})

/** In a title, this colour marks the words that also appear in the original question. */
const MARK_COLOUR = '#ff5c34'

export const relatedQuestion = ({ type, title, stem }: RelatedQuestion) => searchedQuestion({
  stem: { ...stem, type: String(type), content: title ? title.replaceAll(MARK_COLOUR, '#000') : stem.content },
}, { withTitle: false })

/** A question of the user's own bank, as the phone stores it for searching. */
export const ownQuestion = (question: Pick<UserQuestion, 'content' | 'answerContent' | 'answerAnalysis'>): QuestionView => ({
  ...searchedQuestion({ stem: readJson(question.content) ?? {} }),
  answers: answersOf(readJson(question.answerContent) ?? {}),
  analysis: question.answerAnalysis,
})

/** The mark of an option. Without a right answer, it can only be "chosen". */
export function markOf(letter: string, chosen = '', right = ''): OptionMark | undefined {
  const isChosen = chosen.includes(letter)
  if (!right) return isChosen ? 'chosen' : undefined
  if (right.includes(letter)) return isChosen ? 'right' : 'missed'
  return isChosen ? 'wrong' : undefined
}
