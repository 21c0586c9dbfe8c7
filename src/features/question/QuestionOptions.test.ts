/*
 * Mounts `QuestionOptions` with small made-up questions, taps options and checks the model value,
 * which holds one string of letters per group. Further tests cover the review mode, which takes no
 * taps, and the two ways of showing a judgement.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import type { QuestionType } from '@/api/question'
import QuestionOptions from './QuestionOptions.vue'

/**
 * Letters go by position, so a group can have at most four options.
 */
const group = (texts: string[]) => texts.map((text, at) => ({ letter: 'ABCD'[at], text }))
const question = (type: QuestionType, groups = [group(['甲', '乙', '丙'])]) => ({ type, groups, hasTexts: true, answers: [] })

const answer = async (type: QuestionType, taps: number[], groups?: ReturnType<typeof group>[]) => {
  // Passes each emitted value back as a prop, as `v-model` would, so every tap builds on the one
  // before.
  const options = mount(QuestionOptions, {
    props: {
      'question': question(type, groups),
      'mode': 'choose' as const,
      'modelValue': [],
      'onUpdate:modelValue': (modelValue?: string[]) => options.setProps({ modelValue }),
    },
  })
  // The index counts through the options of all groups: with two options per group, tap 3 is the
  // second option of the second group.
  for (const tap of taps) await options.findAll('[tabindex]')[tap].trigger('click')
  return options
}

it.each<[string, QuestionType, number[], string[]]>([
  ['only one option of a single choice', 0, [0, 2], ['C']],
  ['several options of a multiple choice, in the order of the options', 1, [2, 0], ['AC']],
  ['no option after a second tap', 4, [1, 1], ['']],
])('chooses %s', async (_, type, taps, letters) => {
  expect((await answer(type, taps)).props('modelValue')).toEqual(letters)
})

it('keeps a choice for each group of options', async () => {
  // Tap 3 chooses B in the second group, tap 0 chooses A in the first, and tap 2 replaces that B
  // with A.
  const options = await answer(0, [3, 0, 2], [group(['甲', '乙']), group(['丙', '丁'])])
  expect(options.props('modelValue')).toEqual(['A', 'A'])
  expect(options.findAll('[aria-checked=true]').map(option => option.text())).toEqual(['A、甲', 'A、丙'])
})

it('ignores taps in a review', async () => {
  const options = mount(QuestionOptions, { props: { question: question(0), mode: 'review', modelValue: ['A'] } })
  await options.findAll('[role=radio]')[1].trigger('click')
  // Only the update event is ruled out, since the wrapper may also record the click itself.
  expect(options.emitted()).not.toHaveProperty('update:modelValue')
})

it('shows a judgement as a tick and a cross, or in words', async () => {
  const judgement = question(2, [[{ letter: 'Y', text: '对' }, { letter: 'N', text: '错' }]])
  const options = mount(QuestionOptions, { props: { question: judgement, mode: 'choose' } })
  expect(options.findAll('[role=radio] svg').map(shape => shape.attributes('aria-label'))).toEqual(['正确', '错误'])

  await options.setProps({ spellsJudgement: true })
  // The exact text shows that the words appear without the letters Y and N.
  expect(options.text()).toBe('对错')
})
