/** Finds the answers that a Word document tells by the look of the right options: red, bold, underlined or highlighted. */
import type { DraftQuestion } from '@/api/question'
import { QuestionType } from '@/api/question'
import type { Choice } from './optionLooks'
import { choicesIn } from './optionLooks'

const isMultiple = ({ questionType }: DraftQuestion) => questionType === QuestionType.multiple

/** The look of at least half of the options, or the plainest one. A "多选题" doesn't count, because most of its options can be right. */
function usualLook(choices: Choice[]): string {
  const looks = choices.filter(({ question }) => !isMultiple(question)).flatMap(({ looks }) => looks)
  const plainestFirst = [...new Set(looks)].filter(look => look !== undefined).sort((one, other) => one.length - other.length)
  return plainestFirst.find(look => 2 * looks.filter(other => other === look).length >= looks.length) ?? ''
}

/** The letters of the options that stand out, unless some do in another way. */
function lettersIn({ question, looks }: Choice, usual: string): string[] {
  const special = looks.map(look => look && [...look].filter(sign => !usual.includes(sign)).join(''))
  const areAlike = new Set(special.filter(look => look !== '')).size === 1
  return areAlike ? Object.keys(question.option!).filter((_, at) => special[at]) : []
}

/** The letters for each question. All options can be right only in a "多选题", and in fewer than half of these. */
function answersIn(choices: Choice[]): Map<DraftQuestion, string[]> {
  const usual = usualLook(choices)
  const found = choices.map(({ question, looks }) => {
    const letters = lettersIn({ question, looks }, usual)
    return { question, letters, isWhole: letters.length === looks.length }
  }).filter(({ letters }) => letters.length)

  const whole = found.filter(({ isWhole }) => isWhole)
  const multiple = found.filter(({ question }) => isMultiple(question))
  const mayBeWhole = whole.every(({ question }) => isMultiple(question)) && 2 * whole.length < multiple.length
  return new Map(found.filter(({ isWhole }) => mayBeWhole || !isWhole).map(({ question, letters }) => [question, letters]))
}

/** "标红的是易错选项" */
const MARKS_MISTAKES = /标(?:[红黄蓝绿粗]|[出注]的)[^。\n]{0,9}错/

/** Whether the text below the question says "B项错误" about one of these options. If the question asks for a wrong one, this is no contradiction. */
const areCalledWrong = ({ title, option, jiexiText }: DraftQuestion, letters: string[]) =>
  !/[错误不]/.test(title) && new RegExp(`[${letters.join('')}]选?项错`).test(`${Object.values(option!).join()}${jiexiText}`)

const isOtherAnswer = ({ strAnswerList }: DraftQuestion, letters: string[]) => !!strAnswerList && strAnswerList.join() !== letters.join()

/** Adds the answers to the choice questions without one, if at least half of these have options that stand out. */
export function withAnswersByLook(questions: DraftQuestion[], marked: string): DraftQuestion[] {
  const answers = answersIn(choicesIn(questions, marked))
  const areMistakes = MARKS_MISTAKES.test(marked)
    || [...answers].some(([question, letters]) => isOtherAnswer(question, letters) || areCalledWrong(question, letters))

  const open = questions.filter(({ option, strAnswerList }) => option && !strAnswerList)
  const found = open.filter(question => answers.has(question))
  const areTitles = found.every(question => answers.get(question)!.join() === 'A') // the look of a title often continues in the line below
  if (areMistakes || areTitles || 2 * found.length < open.length) return questions

  return questions.map((question) => {
    const letters = answers.get(question)
    if (question.strAnswerList || !letters) return question
    return { ...question, questionType: letters.length > 1 ? QuestionType.multiple : question.questionType, strAnswerList: letters }
  })
}
