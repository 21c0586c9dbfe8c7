/** Schools and majors, for the brand that uses them instead of exams. A major has the id and the subjects of the exam to which it leads. */
import type { OrderPlace } from '@/api/bank'
import { examOf } from './catalogue'
import type { Region } from './regions'
import { provinceByCode, provinces } from './regions'

export interface Major {
  id: number
  name: string
  /** The letter under which alphabetical lists show the major. */
  initial: string
}

export interface School {
  id: number
  name: string
  areaCode: string
  majors: Major[]
}

const engineering = { id: 101, name: '工程管理', initial: 'G' }
const accounting = { id: 201, name: '会计学', initial: 'K' }
const nursing = { id: 301, name: '护理学', initial: 'H' }
const education = { id: 401, name: '教育学', initial: 'J' }
const electrics = { id: 501, name: '电气工程及其自动化', initial: 'D' }
const mathematics = { id: 601, name: '数学与应用数学', initial: 'S' }

const majors: Major[] = [engineering, accounting, nursing, education, electrics, mathematics]

/** The major that leads to an exam or a subject. */
export function majorFor(classId: number): OrderPlace {
  const major = majors.find(({ id }) => id === examOf(classId)?.id)
  return major ? { majorId: major.id, majorName: major.name } : {}
}

/** The kinds of schools. Every province has one school of each kind. */
const KINDS = [
  { name: '开放大学', majors },
  { name: '师范大学', majors: [education, mathematics, accounting] },
  { name: '工业大学', majors: [engineering, electrics, mathematics] },
  { name: '医学院', majors: [nursing] },
]

const schoolsOf = ({ id, shortName, areaCode }: Region): School[] =>
  KINDS.map(({ name, majors }, at) => ({ id: id + at + 1, name: shortName + name, areaCode, majors }))

export const schools = provinces.flatMap(schoolsOf)

/** The region, school and major of the buyer, as an order stores them. Unknown ones are left out. */
export function placeOf({ provinceCode = '', schoolId, majorId }: OrderPlace): OrderPlace | undefined {
  const province = provinceByCode(provinceCode)
  const major = schools.find(({ id }) => id === schoolId)?.majors.find(({ id }) => id === majorId)
  return province && {
    provinceId: province.id,
    provinceCode,
    provinceName: province.shortName,
    ...major && { schoolId, majorId, majorName: major.name },
  }
}
