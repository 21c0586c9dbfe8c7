import { expect, it } from 'vitest'
import { questions } from '../../content/questions'
import { optionNumOf, stemOf, textOf } from './forms'

const question = (id: number) => questions.find(question => question.id === id)!

it('gives only the number of options if a picture shows them', () => {
  const signs = question(10112302)
  expect(stemOf(signs)).toEqual({ type: '0', content: signs.stem, isParse: false })
  expect(optionNumOf(signs)).toBe('4')
})

it('gives no options if the answer has to be written', () => {
  const blank = question(10111205)
  expect(stemOf(blank).option).toBeUndefined()
  expect(optionNumOf(blank)).toBe('1')
})

it.each([
  ['<p>当pH<7.35时</p>，应<br/>补液', '当pH<7.35时，应补液'],
  ['若a < b且b > c<img src="a.svg" alt="图">', '若a < b且b > c'],
  ['若x<y，则<b>递增</b>', '若x<y，则递增'],
])('removes the tags from %s, but keeps each "<" that means "less"', (html, text) => {
  expect(textOf(html)).toBe(text)
})
