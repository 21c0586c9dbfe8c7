import type { CourseClass } from '@/api/course'

const ALL: CourseClass = { name: '全部', code: null }
const COLUMNS = 3

/**
 * The open columns, and the path of the chosen classes, of which the last one counts. The first row of each column is "全部":
 * it chooses the whole class of the column before. `chosen` has the index of the chosen row in each column.
 */
export function classColumns(tree: CourseClass[], chosen: number[]) {
  const columns = [[ALL, ...tree]]
  const path: CourseClass[] = []
  for (let depth = 0; depth < columns.length && chosen[depth]; depth++) {
    const one = columns[depth][chosen[depth]]
    path.push(one)
    if (one.childClass?.length && columns.length < COLUMNS) columns.push([ALL, ...one.childClass])
  }
  return { columns, path: path.length ? path : [ALL] }
}
