import { expect, it } from 'vitest'
import { KINDS } from './lineKinds'
import { numberOf, WAYS } from './numbers'
import { CHANGES } from './plainLines'

const LINES = Object.values(KINDS).flatMap(patterns => Object.entries<RegExp>(patterns))

it.each(LINES)('finds "%s" by its own pattern, not by one above it', (example) => {
  expect(LINES.find(([, marker]) => marker.test(example))?.[0]).toBe(example)
})

it.each(WAYS)('finds the number of "$example" in its own row of the table', ({ example }) => {
  expect(numberOf(example)).toMatchObject({ way: example, text: '甲' })
})

it.each(CHANGES)('changes "$example" into "$becomes"', ({ example, becomes, pattern, plain }) => {
  expect(example.replace(pattern, plain)).toBe(becomes)
})
