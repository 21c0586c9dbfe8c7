/** Searches the catalogue of exams. */
import { Course, Exam } from '@/api'
import type { CatalogueNode, ExamHit } from '@/api/bank'
import { findNamed } from '@/api/findNamed'
import type { ExamClass } from '../../content/catalogue'
import { classes, classesIn, classesOnPath, namesOfClass } from '../../content/catalogue'
import { answer } from '../../http/answer'
import { nodeOf } from './classes'
import { examSearches } from './tables'

const SUGGESTIONS = 20
const LONGEST_WORD = 100

/** Finds exams and subjects by a keyword, the closest first. An exam stands for its subjects. */
export function findClasses(keyword: string): ExamClass[] {
  const found = findNamed(classes, keyword, ({ id }) => namesOfClass(id))
  return found.filter(({ parentId }) => !found.some(({ id }) => id === parentId))
}

function hitOf({ level, classPath }: ExamClass): ExamHit {
  const [category, exam, subject] = classesOnPath(classPath)
  const showName = subject ? `${exam.name}-${subject.name}` : exam.name
  return { resultType: 1, level, showName, firstId: category.id, secondId: exam.id, thirdId: subject?.id ?? 0 }
}

/** The `isTag` of a search for subjects. With it, the name of an exam finds all subjects of the exam. */
const SUBJECTS_ONLY = 2

function suggest({ keyword, isTag }: { keyword: string, isTag?: number }) {
  const found = findClasses(keyword)
  const wanted = isTag === SUBJECTS_ONLY ? found.flatMap(node => node.level === 2 ? classesIn(node.id) : node) : found
  return [...new Set(wanted)].slice(0, SUGGESTIONS).map(hitOf)
}

/** The categories, beginning with that of the best hit, each with its exams that match by their own name or by the name of a subject. */
function searchTree({ keyword }: { keyword: string }): CatalogueNode[] {
  const found = findClasses(keyword)
  const fits = (exam: ExamClass) => found.some(({ classPath }) => classPath.startsWith(exam.classPath))
  return [...new Set(found.map(({ classPath }) => classesOnPath(classPath)[0]))]
    .map(category => ({ ...nodeOf(category), children: classesIn(category.id).filter(fits).map(nodeOf) }))
}

answer(Exam.SEARCH_EXAM, suggest)
answer(Course.SEARCH_TIKU_EXAM, suggest)
answer(Exam.SEARCH_TREE_DATAS_NEW, searchTree)
answer(Course.SEARCH_TIKU_CLASS, searchTree)

answer(Exam.SEARCH_TYPE, ask => searchTree(ask).flatMap(category => (category.children ?? [])
  .map(({ id, name }) => ({ id, className: name, parentId: category.id, parentName: category.name }))))

answer(Exam.SEARCH_CLASS_DOT, ({ keyword, classId }, { db }) => {
  db.insert(examSearches).values({ keyword: keyword.slice(0, LONGEST_WORD), classId }).run()
})
