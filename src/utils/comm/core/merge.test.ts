/*
 * Checks that copying and merging leave their inputs alone. The copy tests change the copy or
 * compare identities, since equal content alone would not reveal a shared object. The merge tests
 * use a table of small cases, then look for side effects on both inputs and on the prototype of
 * all objects.
 */
import { expect, it } from 'vitest'
import { deepClone, deepMerge } from './merge'

it('a copy shares nothing with its original', () => {
  class Paper {
    questions = [{ id: 1 }]
    isOpen() {
      return this.questions.length > 0
    }
  }
  const original = {
    paper: new Paper(),
    finished: new Date(2024, 4, 6),
    answers: new Map([[1, ['A']]]),
    marked: new Set([{ id: 7 }]),
    pattern: /a+/gi,
  }
  const copy = deepClone(original)
  expect(copy).toEqual(original)
  // `toEqual` does not compare classes, so this call is what shows that the copy kept its
  // prototype.
  expect(copy.paper.isOpen()).toBe(true)

  copy.paper.questions[0].id = 2
  copy.finished.setFullYear(2000)
  copy.answers.get(1)!.push('B')
  for (const mark of copy.marked) mark.id = 8
  expect(original.paper.questions[0].id).toBe(1)
  expect(original.finished.getFullYear()).toBe(2024)
  expect(original.answers.get(1)).toEqual(['A'])
  expect([...original.marked]).toEqual([{ id: 7 }])
})

it('a copy keeps shared parts and circular references', () => {
  const chapter = { name: '第一章' }
  const book: Record<string, unknown> = { first: chapter, last: chapter }
  // A copy must be registered before its members are copied; otherwise this reference would
  // recurse without end.
  book.self = book
  const copy = deepClone(book)
  expect(copy.self).toBe(copy)
  expect(copy.first).toBe(copy.last)
  expect(copy.first).not.toBe(chapter)
})

it.each<[target: unknown, source: unknown, merged: unknown, why: string]>([
  [{ a: [1, 2] }, { a: [3] }, { a: [3, 2] }, 'lists merge by position'],
  [{}, { a: [3] }, { a: { 0: 3 } }, 'a list in the place of nothing becomes a record'],
  [{ a: { b: 1, c: 2 } }, { a: { b: null } }, { a: { b: null, c: 2 } }, 'records merge name by name'],
  [{ a: 1, b: null }, { a: { c: 1 }, b: { c: 1 } }, { a: 1, b: null }, 'a record does not replace a plain value'],
  [{ a: { b: 1 } }, { a: new Date(0) }, { a: new Date(0) }, 'a date replaces whatever was there'],
  [5, { a: 1 }, 5, 'a target that is not a record stays'],
  [{ a: 1 }, null, { a: 1 }, 'nothing to merge'],
])('%j with %j over it: %j, %s', (target, source, merged) => {
  // Only an undefined field gives way to a record. The null in `b` counts as a plain value and
  // stays.
  expect(deepMerge(target, source)).toEqual(merged)
})

it('merging changes neither the target nor the source, nor the prototype of all objects', () => {
  const target = { style: { color: 'red' } }
  const source = { style: { size: { width: 1 } } }
  const merged = deepMerge(target, source)
  merged.style.size.width = 2
  // `JSON.parse` creates a real field named `__proto__`, while an object literal written this way
  // would set the prototype and leave nothing to merge.
  deepMerge({}, JSON.parse('{"__proto__":{"isMember":true}}'))
  expect(target).toEqual({ style: { color: 'red' } })
  expect(source).toEqual({ style: { size: { width: 1 } } })
  expect('isMember' in {}).toBe(false)
})
