import { expect, it } from 'vitest'
import { KINDS } from './lineKinds'
import { numberOf, WAYS } from './numbers'
import { CHANGES } from './plainLines'

it.each(KINDS)('finds "$example" in its own row of the table, not in one above it', ({ example }) => {
  expect(KINDS.find(({ marker }) => marker.test(example))?.example).toBe(example)
})

it.each(WAYS)('finds the number of "$example" in its own row of the table', ({ example }) => {
  expect(numberOf(example)).toMatchObject({ way: example, text: '甲' })
})

it.each(CHANGES)('changes "$example" into "$becomes"', ({ example, becomes, pattern, plain }) => {
  expect(example.replace(pattern, plain)).toBe(becomes)
})
