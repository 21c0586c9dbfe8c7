/** Searches the catalogue of exams. */
import { Course, Exam } from '@/api'
import type { CatalogueNode, ExamHit } from '@/api/bank'
import type { ExamClass } from '../../content/catalogue'
import { classes, classesIn, classesOnPath } from '../../content/catalogue'
import { answer } from '../../http/answer'
import { plain, wordsOf } from '../../words'
import { nodeOf } from './classes'
import { examSearches } from './tables'

const SUGGESTIONS = 20
const LONGEST_WORD = 100

const namesOf = ({ name, shortName, historyName = '' }: ExamClass) => plain(`${name} ${shortName} ${historyName}`)

/**
 * Finds classes by words, exams before subjects. Every word must be in the names of the class
 * or of its exam, and at least one in the names of the class itself.
 */
function classesNamed(words: string[]): ExamClass[] {
  return classes.filter((node) => {
    const names = classesOnPath(node.classPath).slice(1).map(namesOf).join(' ')
    const ownNames = namesOf(node)
    return words.some(word => ownNames.includes(word)) && words.every(word => names.includes(word))
  })
}

/**
 * Finds classes by a keyword. If nothing matches, it searches for two characters at a
 * time, since people shorten long names, for example to "一级消防".
 */
export function findClasses(keyword: string): ExamClass[] {
  const words = wordsOf(keyword.replaceAll('-', ' '))
  const found = classesNamed(words)
  return found.length > 0 ? found : classesNamed(words.flatMap(word => word.match(/\p{Script=Han}{1,2}|\P{Script=Han}+/gu) ?? []))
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

/** The categories, each with its exams that match by their own name or by the name of a subject. */
function searchTree({ keyword }: { keyword: string }): CatalogueNode[] {
  const found = findClasses(keyword)
  const fits = (exam: ExamClass) => found.some(({ classPath }) => classPath.startsWith(exam.classPath))
  return classesIn(0)
    .map(category => ({ ...nodeOf(category), children: classesIn(category.id).filter(fits).map(nodeOf) }))
    .filter(({ children }) => children.length > 0)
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
