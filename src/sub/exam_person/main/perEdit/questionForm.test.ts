import { expect, it } from 'vitest'
import type { PersonQuestion } from '@/api/ownBank'
import { pictureIn } from '@/api/ownBank'
import type { QuestionForm } from './questionForm'
import { emptyForm, formOf, questionOf } from './questionForm'

const save = (form: Partial<QuestionForm>) => questionOf({ ...emptyForm(), title: '题', ...form })

const entries = [{ text: '', isChecked: true }, { text: '乙' }, { text: '丙', isChosen: true, isChecked: true }]

it.each<[string, Partial<QuestionForm>, Partial<PersonQuestion>]>([
  ['without its empty options', { entries }, { option: { A: '乙', B: '丙' }, strAnswerList: ['B'] }],
  ['with its former options as blanks', { type: 5, entries }, { strAnswerList: ['乙', '丙'] }],
  ['with empty options, if a picture shows them', { title: '', pictures: ['p'], entries: [{ text: '' }, { text: '', isChosen: true }] }, { option: { A: '', B: '' }, strAnswerList: ['B'] }],
  ['with all options, if a picture shows one of the answers', { type: 1, pictures: ['p'], entries }, { strAnswerList: ['A', 'C'] }],
])('saves a question %s', (_, form, question) => {
  expect(save(form)).toMatchObject(question)
})

it.each<[Partial<QuestionForm>, string]>([
  [{ title: ' ' }, '请输入试题题目或者上传图片'],
  [{ entries: [{ text: '甲', isChosen: true }, { text: '' }] }, '请至少录入2个选项'],
  [{ entries: [{ text: '甲' }, { text: '乙' }, { text: '', isChosen: true }] }, '请选择答案，如选择了答案，请检查对应的选项是否录入信息'],
  [{ type: 2 }, '请选择答案'],
  [{ type: 3, entries }, '请输入答案内容'],
])('refuses %j', (form, message) => {
  expect(save(form)).toBe(message)
})

it('reads a saved question again, even if the address of its picture has special characters', () => {
  const pictures = ['http://host/a.png?x="><script>&y']
  const { title, option, strAnswerList } = save({ title: 'a<b & c', pictures, entries }) as PersonQuestion
  const form = formOf({ title, questionType: 0, imgSrc: pictureIn(title), stem: { isParse: true, option }, answer: { strAnswerList } })

  expect(title).not.toContain('<script')
  expect(form).toMatchObject({ title: 'a<b & c', pictures, entries: [{ text: '乙', isChosen: false }, { text: '丙', isChosen: true }] })
})

it('finds out quickly that a very long title has no picture', () => {
  expect(pictureIn('<img '.repeat(200_000))).toBeUndefined()
})
