/** Finds categories, exams and subjects. Ids may be numbers or texts. */
import { categories, exams } from './exams'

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
  isCollege: boolean
  /** For an exam: the letter under which alphabetical lists show the exam. */
  initial?: string
  /** For a subject: the former name. */
  historyName?: string
  otherNames?: string[]
}

export const classes: ExamClass[] = [
  ...categories.map(({ id, name }): ExamClass =>
    ({ id, parentId: 0, level: 1, code: '', name, shortName: name, classPath: `-${id}-`, isCollege: false })),
  ...exams.map(({ id, categoryId, code, name, shortName, otherNames, classPath, isCollege, initial }): ExamClass =>
    ({ id, parentId: categoryId, level: 2, code, name, shortName, otherNames, classPath, isCollege, initial })),
  ...exams.flatMap(({ id, subjects, isCollege }) =>
    subjects.map((subject): ExamClass => ({ ...subject, parentId: id, level: 3, isCollege }))),
]

const byId = new Map(classes.map(node => [node.id, node]))

/** Some exams have other ids in the code of sibling brands. This table gives our id for each. */
export const BRAND_IDS: Record<number, number | undefined> = { 23252: 102, 31169: 306, 31187: 301 }

const ownId = (id: number | string) => BRAND_IDS[Number(id)] ?? Number(id)

export const classById = (id: number | string) => byId.get(ownId(id))
export const classByCode = (code: string) => classes.find(node => node.code === code)
export function classesIn(parentId: number | string) {
  const asked = ownId(parentId)
  return classes.filter(node => node.parentId === asked)
}

/** The category, exam and subject in a path. A short path has only the first ones. */
export const classesOnPath = (classPath: string) => classPath.split('-').flatMap(id => classById(id) ?? [])

/** The names under which people search for a subject or an exam. Those of a subject include the names of its exam. */
export const namesOfClass = (id: number) => classesOnPath(classById(id)!.classPath).slice(1).reverse()
  .flatMap(({ name, shortName, historyName, otherNames = [], code }) => [name, shortName, historyName, ...otherNames, code])

/** The exam with this id, or the exam of the subject with this id. */
export function examOf(id: number | string) {
  const classPath = classById(id)?.classPath
  return exams.find(exam => classPath?.startsWith(exam.classPath))
}
