import type { CourseClass } from '@/api/course'

const ALL: CourseClass = { name: '全部', code: null }
const COLUMNS = 3

/**
 * The columns that stand open for the row chosen in each. Every column begins with "全部", which chooses the class
 * before it; the path names the classes that are chosen, the last of which counts.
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
