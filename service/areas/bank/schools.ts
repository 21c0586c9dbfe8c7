/** The catalogue of schools and their majors, for the brand that uses it instead of exams. */
import { Exam } from '@/api'
import type { CatalogueNode } from '@/api/bank'
import type { Major } from '../../content/schools'
import { schools } from '../../content/schools'
import { answer } from '../../http/answer'
import { plain, wordsOf } from '../../words'

const majorNode = ({ id, name, initial }: Major): CatalogueNode => ({ id, name, remark: initial })

const schoolsIn = (areaCode: string) => schools.filter(school => school.areaCode === areaCode)

answer(Exam.LIST_SCHOOL, ({ areaCode }) => schoolsIn(areaCode).map(({ id, name }) => ({ id, name })))

const schoolsById = new Map(schools.map(school => [school.id, school]))

answer(Exam.LIST_MAJOR, ({ schoolId }) => schoolsById.get(Number(schoolId))?.majors.map(majorNode) ?? [])

/** Finds majors. Every word must be in the name of the school or of the major. */
answer(Exam.SEARCH_SCHOOL_MAJOR, ({ areaCode, keyword }) => {
  const words = wordsOf(keyword)
  return schoolsIn(areaCode).flatMap(({ id, name, majors }) => {
    const found = majors.filter(major => words.every(word => plain(`${name} ${major.name}`).includes(word)))
    return found.length > 0 ? [{ id, name, children: found.map(majorNode) }] : []
  })
})
