// @vitest-environment jsdom
/** All types of questions go the ways of any question here, so that whoever adds one hears what it still lacks. */
import type { VueWrapper } from '@vue/test-utils'
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { TestMode } from '@/api/attempt'
import { isWritten, QuestionType, traitsOf } from '@/api/question'
import { FORMAT_EXAMPLE, readQuestions } from '@/api/readQuestions'
import AnswerInput from '@/features/question/AnswerInput.vue'
import { fillQuestion, groupListOf, judge, sheetQuestion } from '@/features/question/sheet'
import QuestionFields from '@/sub/exam_person/main/perEdit/QuestionFields.vue'
import { emptyForm, FORM_TYPES, questionOf } from '@/sub/exam_person/main/perEdit/questionForm'
import { questionOf as ownQuestionOf } from '../service/areas/ownBank/questions'
import { columnsOf } from '../service/areas/ownBank/store'
import { readAnswer, verdictOn } from '../service/areas/paper/marking'
import { solutionOf, taskOf } from '../service/areas/paper/questions'
import { uploadExplanation } from '../service/content/imports'
import { questions } from '../service/content/questions'
import type { Question } from '../service/content/types'

const named = (types: QuestionType[]) => types.map(type => ({ type, name: traitsOf(type).name }))

/** As somebody has it in a bank of their own, where the service marks texts too. */
function saved({ stem: title, type: questionType, optionGroups: [option], answers }: Question) {
  const columns = columnsOf({ title, questionType, option, strAnswerList: isWritten(questionType) ? answers : [...answers[0]] })
  return ownQuestionOf({ id: 1, userId: 1, userUploadId: 1, status: 'FINISHED', gxQuestionId: 0, gxSort: 0, gxContent: '', ...columns })
}

async function write(page: VueWrapper, texts: string[]) {
  for (const [at, field] of page.findAll('input, textarea').entries()) await field.setValue(texts[at])
}

/** Letter by letter, as the answer has them. */
async function tick(page: VueWrapper, answers: string[], groups: { letter: string }[][]) {
  for (const [at, letters] of answers.entries()) {
    for (const wanted of letters) {
      const options = page.findAll('[aria-label$=选项]')[at].findAll('[aria-checked]')
      await options[groups[at].findIndex(({ letter }) => letter === wanted)].trigger('click')
    }
  }
}

it.each(named(Object.values(QuestionType)))('the right answer to a $name is right on the phone and for the service', async ({ type }) => {
  const sample = questions.find(question => question.type === type && question.answers.length > 0)!
  const question = saved(sample)
  const sheet = sheetQuestion({ id: question.id, index: 0, type, isOwn: true })
  fillQuestion(sheet, { ...taskOf(question), ...solutionOf(question) })

  const page = mount(AnswerInput, { props: { question: sheet, mode: TestMode.exam } })
  if (isWritten(type)) await write(page, sample.answers)
  else await tick(page, sample.answers, sheet.view!.groups)
  judge(sheet)

  expect(sheet.result).toBe(true)
  expect(verdictOn(question, readAnswer(question, groupListOf(sheet))).isRight).toBe(true)
})

it.each(named(FORM_TYPES))('users can write a $name', async ({ type }) => {
  const form = { ...emptyForm(), type }
  const page = mount(QuestionFields, { props: { modelValue: form } })
  await write(page, Array(9).fill('甲'))
  if (!isWritten(type)) await page.find('[aria-label=答案] button').trigger('click')

  expect(questionOf(form)).toMatchObject({ questionType: type, strAnswerList: expect.arrayContaining([expect.any(String)]) })
})

it.each(named(FORM_TYPES))('users are shown how a $name is pasted or uploaded, and it is read', ({ type, name }) => {
  expect(uploadExplanation.content?.join()).toContain(name)
  expect(readQuestions(FORMAT_EXAMPLE).map(({ questionType }) => questionType)).toContain(type)
})
