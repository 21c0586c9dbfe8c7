import { expect, it } from 'vitest'
import { columnNamed, NAMES } from './tableColumns'

it.each(NAMES)('finds the name "$example" in its own row of the table, not in one above it', ({ example }) => {
  expect(NAMES.find(({ pattern }) => pattern.test(columnNamed(example, 0).name))?.example).toBe(example)
})
