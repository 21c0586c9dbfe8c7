/** The form for a question, and its conversion from and to the records of the service. */
import type { PersonQuestion, SavedQuestion } from '@/api/ownBank'
import { pictureTag } from '@/api/ownBank'
import { hasBlanks, isJudgement, QuestionType, takesSeveral, traitsOf } from '@/api/question'
import { OPTION_LETTERS } from '@/api/readQuestions'

/** An option or a blank. Its place in the list gives an option its letter. */
export interface Entry {
  text: string
  /** This option is the answer of a single choice question. */
  isChosen?: boolean
  /** This option is one of the answers of a multiple choice question. */
  isChecked?: boolean
}

/** A change of the type clears no field. Only the fields that the type uses are saved. */
export interface QuestionForm {
  type: QuestionType
  title: string
  /** At most one. */
  pictures: string[]
  entries: Entry[]
  /** "Y" or "N". */
  judgement: string
  written: string
  analysis: string
}

/** All types except indefinite choice: authors know how many answers are right, so they use multiple choice. */
export const FORM_TYPES = Object.values(QuestionType).filter(type => type !== QuestionType.indefinite)

export const JUDGEMENT = { Y: '正确', N: '错误' }

export const emptyForm = (): QuestionForm =>
  ({ type: QuestionType.single, title: '', pictures: [], entries: [{ text: '' }, { text: '' }], judgement: '', written: '', analysis: '' })

export function formOf({ title, questionType: type, imgSrc, stem, answer, answerList, answerAnalysis = '' }: SavedQuestion): QuestionForm {
  const right = answer?.strAnswerList?.join('') ?? ''
  const options = Object.entries((stem?.isParse && stem.option) || {})
  return {
    type: type === QuestionType.indefinite ? QuestionType.multiple : type,
    title: title.replace(/<img[^>]*>/gi, ''),
    pictures: imgSrc ? [imgSrc] : [],
    entries: hasBlanks(type)
      ? (answerList?.[0] ?? []).map(text => ({ text }))
      : options.map(([letter, text]) => ({ text, isChosen: letter === right, isChecked: right.includes(letter) })),
    judgement: isJudgement(type) ? right : '',
    written: traitsOf(type).answer === 'text' ? right : '',
    analysis: answerAnalysis,
  }
}

/** The value, or a message that tells the user what is missing. */
type Checked<Value> = Value | string

type Answered = Pick<PersonQuestion, 'option' | 'strAnswerList'>

const hasText = ({ text }: Entry) => text.trim() !== ''

/** Leaves out empty options. With a picture, all options stay if none has a text, or if an answer has no text. */
function choiceOf({ type, entries, pictures }: QuestionForm): Checked<Answered> {
  const isRight = ({ isChosen, isChecked }: Entry) => takesSeveral(type) ? isChecked : isChosen
  const filled = entries.filter(hasText)
  if (!pictures.length && filled.length < 2) return '请至少录入2个选项'

  const options = pictures.length && (!filled.length || entries.some(entry => isRight(entry) && !hasText(entry))) ? entries : filled
  if (!options.some(isRight)) return '请选择答案，如选择了答案，请检查对应的选项是否录入信息'

  return {
    option: Object.fromEntries(options.map(({ text }, at) => [OPTION_LETTERS[at], text])),
    strAnswerList: options.flatMap((entry, at) => isRight(entry) ? OPTION_LETTERS[at] : []),
  }
}

const textsOf = (entries: Entry[]): Checked<Answered> =>
  entries.some(hasText) ? { strAnswerList: entries.filter(hasText).map(({ text }) => text) } : '请输入答案内容'

function answerOf(form: QuestionForm): Checked<Answered> {
  switch (traitsOf(form.type).answer) {
    case 'verdict': return form.judgement ? { option: JUDGEMENT, strAnswerList: [form.judgement] } : '请选择答案'
    case 'text': return textsOf([{ text: form.written }])
    case 'blanks': return textsOf(form.entries)
    case 'letter':
    case 'letters': return choiceOf(form)
  }
}

export function questionOf(form: QuestionForm): Checked<PersonQuestion> {
  const { type: questionType, title, pictures: [imgSrc = null], analysis: jiexiText } = form
  if (!title.trim() && !imgSrc) return '请输入试题题目或者上传图片'

  const answer = answerOf(form)
  return typeof answer === 'string' ? answer : { ...answer, title: imgSrc ? title + pictureTag(imgSrc) : title, questionType, imgSrc, jiexiText }
}
