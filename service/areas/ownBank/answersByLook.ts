/** Decides whether the looks of the options tell the answers: red, bold, underlined or highlighted. */
import type { DraftQuestion } from '@/api/question'
import { QuestionType } from '@/api/question'
import type { Look } from '../../documents/wordLooks'
import type { Choice } from './optionLooks'
import { bitOf, choicesIn, LOOKS, withoutSigns } from './optionLooks'

/** The letters of the options with this look. Empty if most options have it, or in a question with several answers all of them. */
function lettersWith(look: Look, { question, options }: Choice): string {
  const letters = Object.keys(question.option!).filter((_, at) => options[at]?.looks & bitOf(look))
  const most = question.questionType === QuestionType.multiple ? options.length - 1 : options.length / 2
  return letters.length <= most ? letters.join('') : ''
}

/** Whether the text below the question calls one of these options wrong: "B项错误". The question may ask for a wrong one. */
const isRefuted = ({ title, option, jiexiText }: DraftQuestion, letters: string) => !/[错误不]/.test(title)
  && new RegExp(`[${letters}][选项]{0,2}[^，。；A-I]{0,6}(?:错|有误|不正确|不对)|(?:排除|错选|误选)[${letters}]`).test(`${Object.values(option!).at(-1)}，${jiexiText}`)

/** Whether a look can stand for the right options. Otherwise it marks wrong ones or important words, or first options by accident. */
function mayTellAnswers(look: Look, choices: Choice[]): boolean {
  const marked = choices.map(choice => ({ question: choice.question, letters: lettersWith(look, choice) })).filter(({ letters }) => letters)
  const options = choices.flatMap(({ options }) => options)
  const whole = options.filter(({ looks }) => looks & bitOf(look))
  const inPart = options.filter(({ looks, partLooks }) => partLooks & ~looks & bitOf(look))
  return whole.length > inPart.length
    && marked.every(({ question, letters }) => (question.strAnswerList?.join('') ?? letters) === letters && !isRefuted(question, letters))
    && (marked.length < 2 || marked.some(({ letters }) => letters !== 'A'))
}

/** "标红的是易错选项" */
const MARKS_MISTAKES = /[红黄蓝绿粗线][色字体的部分选项]{0,5}[为是][^，。\n]{0,4}错/

/** Adds the answers to the choice questions without one, if at least half of these have options that stand out. */
export function withAnswersByLook(questions: DraftQuestion[], marked: string): DraftQuestion[] {
  const choices = choicesIn(questions, marked)
  const open = choices.filter(({ question }) => !question.strAnswerList)
  const looks = LOOKS.filter(look => mayTellAnswers(look, choices))
  const answers = new Map(open.flatMap((choice): [DraftQuestion, string][] => {
    const [letters, others] = new Set(looks.map(look => lettersWith(look, choice)).filter(Boolean))
    return letters && !others ? [[choice.question, letters]] : []
  }))
  const areMeant = 2 * answers.size >= open.length && [...answers.values()].some(letters => letters !== 'A') && !MARKS_MISTAKES.test(withoutSigns(marked))
  return questions.map((question) => {
    const letters = areMeant && answers.get(question)
    return letters ? { ...question, questionType: letters.length > 1 ? QuestionType.multiple : question.questionType, strAnswerList: [...letters] } : question
  })
}
