/** A question while it is written, and its way to and from the service. */
import type { PersonQuestion, SavedQuestion } from '@/api/ownBank'
import { pictureTag } from '@/api/ownBank'
import { hasBlanks, isJudgement, QuestionType, takesSeveral, traitsOf } from '@/api/question'
import { OPTION_LETTERS } from '@/api/readQuestions'

/** An option, or a blank. Its letter is that of its place, and its marks go where it goes. */
export interface Entry {
  text: string
  /** The answer of a single choice. */
  isChosen?: boolean
  /** One of the answers of a multiple choice. */
  isChecked?: boolean
}

/** A change of type clears nothing; only what the type uses is saved. */
export interface QuestionForm {
  type: QuestionType
  title: string
  /** One at most. */
  pictures: string[]
  entries: Entry[]
  /** "Y" or "N". */
  judgement: string
  written: string
  analysis: string
}

/** Who writes a question knows how many answers are right, so an indefinite one becomes a multiple choice. */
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

/** Or what the user has to be told. */
type Checked<Value> = Value | string

type Answered = Pick<PersonQuestion, 'option' | 'strAnswerList'>

const hasText = ({ text }: Entry) => text.trim() !== ''

/** Empty options drop out, unless a picture shows them and one of them is an answer. */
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
