import { expect, it } from 'vitest'
import { questions } from '../../content/questions'
import { optionNumOf, stemOf } from './forms'

const question = (id: number) => questions.find(question => question.id === id)!

it('gives the options of a picture by their number alone', () => {
  const signs = question(10112302)
  expect(stemOf(signs)).toEqual({ type: '0', content: signs.stem, isParse: false })
  expect(optionNumOf(signs)).toBe('4')
})

it('gives no options where the answer is written', () => {
  const blank = question(10111205)
  expect(stemOf(blank).option).toBeUndefined()
  expect(optionNumOf(blank)).toBe('1')
})
