import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { describe, expect, it } from 'vitest'
import { adsByCode } from './ads'
import { exams } from './exams'
import { knowledgePoints, questions } from './questions'
import type { Question } from './types'
import { QuestionType } from './types'

const subjects = exams.flatMap(exam => exam.subjects)
const repeated = <Value>(values: Value[]) => values.filter((value, at) => values.indexOf(value) !== at)
const faulty = (isFaulty: (question: Question) => boolean) => questions.filter(isFaulty).map(({ id }) => id)

function hasSoundAnswer({ type, optionGroups, answers }: Question) {
  if (optionGroups.length === 0 || answers.length === 0) return true

  return answers.length === optionGroups.length && answers.every((answer, group) => {
    const right = Object.keys(optionGroups[group]).filter(letter => answer.includes(letter))
    if (right.length === 0 || right.join('') !== answer) return false
    return type === QuestionType.indefinite || (right.length > 1) === (type === QuestionType.multiple)
  })
}

describe('questions', () => {
  it('have an id and a text of their own', () => {
    expect(repeated(questions.map(({ id }) => id))).toEqual([])
    expect(repeated(questions.map(({ stem }) => stem))).toEqual([])
  })

  it('name options that exist as their answer: one alone, or several where several are asked for', () => {
    expect(faulty(question => !hasSoundAnswer(question))).toEqual([])
  })

  it('offer no option twice', () => {
    expect(faulty(({ optionGroups }) => optionGroups.some(options => repeated(Object.values(options).filter(Boolean)).length > 0))).toEqual([])
  })

  it('show only pictures that exist', () => {
    const pictures = questions.flatMap(({ stem }) => [...stem.matchAll(/src="\/service\/(pictures\/[^"]+)"/g)].map(([, file]) => file))
    expect(pictures.length).toBeGreaterThan(0)
    expect(pictures.filter(file => !existsSync(join(import.meta.dirname, file)))).toEqual([])
  })
})

it('has a picture for every ad', () => {
  const pictures = Object.values(adsByCode('')).flat().map(({ imgUrl = '' }) => imgUrl.replace('/service/', ''))
  expect(pictures.filter(file => !existsSync(join(import.meta.dirname, file)))).toEqual([])
})

describe('subjects', () => {
  it('stand on a path that leads through their category and exam', () => {
    for (const { id, categoryId, classPath, subjects } of exams) {
      expect(classPath).toBe(`-${categoryId}-${id}-`)
      expect(subjects.map(subject => subject.classPath)).toEqual(subjects.map(subject => `${classPath}${subject.id}-`))
    }
  })

  it('have questions on every knowledge point', () => {
    for (const { id } of subjects) {
      const points = knowledgePoints.get(id)?.flatMap(({ children }) => children) ?? []
      const asked = new Set(questions.filter(({ subjectId }) => subjectId === id).map(({ pointId }) => pointId))
      expect([...asked]).toEqual(points.map(point => point.id))
      expect(asked.size).toBeGreaterThan(0)
    }
  })
})
