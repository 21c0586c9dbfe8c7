import { expect, it } from 'vitest'
import { CHANGES } from './changes'
import { KINDS } from './lineKinds'
import { numberOf, WAYS } from './numbers'

const LINES = Object.values(KINDS).flatMap(patterns => Object.entries<RegExp>(patterns))

it.each(LINES)('finds "%s" by its own pattern, not by one above it', (example) => {
  expect(LINES.find(([, found]) => found.test(example))?.[0]).toBe(example)
})

it.each(Object.keys(WAYS))('finds the number of "%s" in its own row of the table', (example) => {
  expect(numberOf(example)).toMatchObject({ way: example, text: '甲' })
})

it.each(CHANGES)('changes $example', ({ example, found, replacement }) => {
  const [text, becomes] = example.split(' → ')
  expect(text.replace(found, replacement)).toBe(becomes)
})
