import { expect, it } from 'vitest'
import type { CourseClass } from '@/api/course'
import { classColumns } from './classColumns'

const node = (name: string, ...childClass: CourseClass[]) => ({ name, code: name, childClass })
const TREE = [node('建筑', node('二建', node('法规', node('太深')))), node('会计')]

it.each([
  [[], 1, '全部'],
  [[2], 1, '会计'],
  [[1], 2, '建筑'],
  [[1, 1, 0], 3, '建筑-二建'],
  [[1, 1, 1], 3, '建筑-二建-法规'],
])('the rows %j open %i columns and choose %s', (chosen, count, names) => {
  const { columns, path } = classColumns(TREE, chosen)
  expect([columns.length, path.map(({ name }) => name).join('-')]).toEqual([count, names])
})
