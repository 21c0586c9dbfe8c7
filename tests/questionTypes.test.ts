// @vitest-environment jsdom
/** Tests each question type in the app and in the service. The tests of a new type fail until both support it everywhere. */
import type { VueWrapper } from '@vue/test-utils'
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { nextTick, reactive } from 'vue'
import { TestMode } from '@/api/attempt'
import type { PersonQuestion } from '@/api/ownBank'
import type { AnswerForm } from '@/api/question'
import { isWritten, QuestionType, traitsOf } from '@/api/question'
import { FORMAT_EXAMPLE, readQuestions } from '@/api/readQuestions'
import AnswerInput from '@/features/question/AnswerInput.vue'
import { fillQuestion, groupListOf, judge, sheetQuestion } from '@/features/question/sheet'
import QuestionFields from '@/sub/exam_person/main/perEdit/QuestionFields.vue'
import { emptyForm, FORM_TYPES, formOf, questionOf } from '@/sub/exam_person/main/perEdit/questionForm'
import { questionOf as ownQuestionOf } from '../service/areas/ownBank/questions'
import { columnsOf } from '../service/areas/ownBank/store'
import { readAnswer, verdictOn } from '../service/areas/paper/marking'
import { solutionOf, taskOf } from '../service/areas/paper/questions'
import { uploadExplanation } from '../service/content/imports'
import { questions } from '../service/content/questions'
import type { Question } from '../service/content/types'

/** For each form of answer, a wrong answer that differs as little as possible from the right one. */
const nearMisses: Record<AnswerForm, (right: string[]) => string[]> = {
  letter: ([letter]) => [letter === 'A' ? 'B' : 'A'],
  letters: ([letters]) => [letters === 'AB' ? 'ABC' : 'AB'],
  verdict: ([letter]) => [letter === 'Y' ? 'N' : 'Y'],
  text: ([text]) => [`${text}等`],
  blanks: ([, ...others]) => ['', ...others],
}

const isChosen = (type: QuestionType) => !isWritten(type)

const sampleOf = (type: QuestionType) => questions.find(question => question.type === type && question.answers.length > 0)
  ?? expect.fail(`there is no question of the type ${traitsOf(type).name}`)
const nearMissOf = ({ type, answers }: Question) => nearMisses[traitsOf(type).answer](answers)

const named = (types: QuestionType[]) => types.map(type => ({ type, name: traitsOf(type).name }))

/** The same question in a user's own bank. For own banks, the service marks written answers too. */
function saved({ stem: title, type: questionType, optionGroups: [option], answers }: Question) {
  const columns = columnsOf({ title, questionType, option, strAnswerList: isWritten(questionType) ? answers : [...answers[0]] })
  return ownQuestionOf({ id: 1, userId: 1, userUploadId: 1, status: 'FINISHED', gxQuestionId: 0, gxSort: 0, gxContent: '', ...columns })
}

async function write(page: VueWrapper, texts: string[]) {
  for (const [at, field] of page.findAll('input, textarea').entries()) await field.setValue(texts[at])
}

/** Taps the options in the order of the letters in the answer. */
async function tick(page: VueWrapper, answers: string[], groups: { letter: string }[][]) {
  for (const [at, letters] of answers.entries()) {
    for (const wanted of letters) {
      const options = page.findAll('[aria-label$=选项]')[at].findAll('[aria-checked]')
      await options[groups[at].findIndex(({ letter }) => letter === wanted)].trigger('click')
    }
  }
}

/** Answers a question on the phone and marks it. `look` is the HTML from before the marking. */
async function answered(question: Question, answer: string[]) {
  const sheet = sheetQuestion({ id: question.id, index: 0, type: question.type, isOwn: true })
  fillQuestion(sheet, { ...taskOf(question), ...solutionOf(question) })
  const page = mount(AnswerInput, { props: { question: sheet, mode: TestMode.exam } })
  if (isWritten(question.type)) await write(page, answer)
  else await tick(page, answer, sheet.view!.groups)
  const look = page.html()

  judge(sheet)
  await nextTick()
  return { sheet, page, look }
}

it.each(named(Object.values(QuestionType)))('accepts the right answer to a $name and no other, on the phone and in the service', async ({ type }) => {
  const sample = sampleOf(type)
  const question = saved(sample)
  for (const [answer, isRight] of [[sample.answers, true], [nearMissOf(sample), false]] as const) {
    const { sheet } = await answered(question, answer)
    expect(sheet.result).toBe(isRight)
    expect(verdictOn(question, readAnswer(question, groupListOf(sheet))).isRight).toBe(isRight)
  }
})

it.each(named(Object.values(QuestionType).filter(isChosen)))('shows the chosen answer to a $name, and marks the mistakes afterwards', async ({ type }) => {
  const question = saved(sampleOf(type))
  const [right, wrong] = [await answered(question, question.answers), await answered(question, nearMissOf(question))]
  const mistakes = '[aria-label=答错], [aria-label=正确答案]'

  expect(right.look, 'different answers should look different').not.toBe(wrong.look)
  expect(right.page.findAll(mistakes)).toHaveLength(0)
  expect(wrong.page.findAll(mistakes)).not.toHaveLength(0)
})

it.each(named(FORM_TYPES))('lets users write a $name', async ({ type }) => {
  const form = { ...emptyForm(), type }
  const page = mount(QuestionFields, { props: { modelValue: form } })
  await write(page, Array(9).fill('甲'))
  if (!isWritten(type)) await page.find('[aria-label=答案] button').trigger('click')

  expect(questionOf(form)).toMatchObject({ questionType: type, strAnswerList: expect.arrayContaining([expect.any(String)]) })
})

it.each(named(FORM_TYPES.filter(isChosen)))('shows the answer that the author of a $name has ticked, and keeps it when the question is edited again', async ({ type }) => {
  const sample = sampleOf(type)
  const looks: string[] = []
  for (const [letters] of [sample.answers, nearMissOf(sample)]) {
    const form = reactive({ ...emptyForm(), type, title: '题', entries: Array.from({ length: 5 }, () => ({ text: '甲' })) })
    const page = mount(QuestionFields, { props: { modelValue: form } })
    const buttons = page.findAll('[aria-label=答案] button')
    for (const letter of letters) await buttons[Object.keys(sample.optionGroups[0]).indexOf(letter)].trigger('click')
    looks.push(page.html())

    const { title, option, strAnswerList = [] } = questionOf(form) as PersonQuestion
    const found = formOf({ title, questionType: type, stem: { isParse: true, option }, answer: { strAnswerList } })
    expect(strAnswerList.join('')).toBe(letters)
    expect(questionOf(found)).toMatchObject({ strAnswerList })
  }
  expect(looks[0], 'different answers should look different').not.toBe(looks[1])
})

it.each(named(FORM_TYPES))('explains how to paste or upload a $name, and reads the example', ({ type, name }) => {
  expect(uploadExplanation.content?.join()).toContain(name)
  expect(readQuestions(FORMAT_EXAMPLE).map(({ questionType }) => questionType)).toContain(type)
})
