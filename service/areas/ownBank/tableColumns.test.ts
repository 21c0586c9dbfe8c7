import { expect, it } from 'vitest'
import { columnNamed, NAMES } from './tableColumns'

const ROWS = Object.values(NAMES).flatMap(names => Object.entries<RegExp>(names))

it.each(ROWS)('finds the name "%s" by its own pattern, not by one above it', (example) => {
  const name = columnNamed(example, 0).name.toLowerCase()
  expect(ROWS.find(([, pattern]) => pattern.test(name))?.[0]).toBe(example)
})
