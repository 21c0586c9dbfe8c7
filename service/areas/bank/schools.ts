/** The catalogue of schools and their majors, for the brand that uses it instead of exams. */
import { Exam } from '@/api'
import type { CatalogueNode } from '@/api/bank'
import { findNamed } from '@/api/findNamed'
import type { Major } from '../../content/schools'
import { schools } from '../../content/schools'
import { answer } from '../../http/answer'

const majorNode = ({ id, name, initial }: Major): CatalogueNode => ({ id, name, remark: initial })

const schoolsIn = (areaCode: string) => schools.filter(school => school.areaCode === areaCode)

answer(Exam.LIST_SCHOOL, ({ areaCode }) => schoolsIn(areaCode).map(({ id, name }) => ({ id, name })))

const schoolsById = new Map(schools.map(school => [school.id, school]))

answer(Exam.LIST_MAJOR, ({ schoolId }) => schoolsById.get(Number(schoolId))?.majors.map(majorNode) ?? [])

/** The schools with the majors that match by their own name or by the name of the school. */
answer(Exam.SEARCH_SCHOOL_MAJOR, ({ areaCode, keyword }) => {
  const listed = schoolsIn(areaCode).flatMap(school => school.majors.map(major => ({ school, major })))
  const found = findNamed(listed, keyword, ({ school, major }) => [major.name, school.name])
  return [...new Set(found.map(({ school }) => school))].map(school =>
    ({ id: school.id, name: school.name, children: found.filter(hit => hit.school === school).map(({ major }) => majorNode(major)) }))
})
