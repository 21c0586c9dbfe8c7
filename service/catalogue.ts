import { categories, exams } from './content/exams'

/** A place in the tree: level 1 is a category, 2 an exam, 3 a subject. */
export interface ExamClass {
  id: number
  parentId: number
  level: 1 | 2 | 3
  code: string
  name: string
  shortName: string
  /** The ids from the category down, such as "-10-101-1011-". */
  classPath: string
}

const classes: ExamClass[] = [
  ...categories.map(({ id, name }) => ({ id, parentId: 0, level: 1 as const, code: '', name, shortName: name, classPath: `-${id}-` })),
  ...exams.map(exam => ({ ...exam, parentId: exam.categoryId, level: 2 as const })),
  ...exams.flatMap(exam => exam.subjects.map(subject => ({ ...subject, parentId: exam.id, level: 3 as const }))),
]

/** Ids come as numbers and as texts. */
export const classById = (id: number | string) => classes.find(node => node.id === Number(id))
export const classByCode = (code: string) => classes.find(node => node.code === code)
export const classesIn = (parentId: number | string) => classes.filter(node => node.parentId === Number(parentId))
export const examOf = (id: number | string) => exams.find(exam => classById(id)?.classPath.startsWith(exam.classPath))
