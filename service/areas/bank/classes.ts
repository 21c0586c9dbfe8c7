import { Common, Exam } from '@/api'
import { classByCode, classById, classesIn, examOf } from '../../content/catalogue'
import { districts, wholeCountry } from '../../content/exams'
import { questions } from '../../content/questions'
import { answer, refuse } from '../../http/answer'

const questionCount = (classId: number) => questions.filter(({ subjectId }) => subjectId === classId).length

answer(Common.GET_CLASS, ({ tclassId }) => ({
  data: classesIn(tclassId).map(({ id, code, name, shortName, classPath }) =>
    ({ id, code, name, shortName, classPath, xcounts: questionCount(id) })),
}))

answer(Exam.GET_TCLASS_BY_ID, ({ tclassId }) => {
  const found = classById(tclassId)
  if (!found) return null

  const { id, parentId, level, code, classPath } = found
  return { id, parentId, tclassLv: level, tclassCode: code, tclassPath: classPath }
})

answer(Exam.GET_IP_PROVINCE, ({ tclassId }) => ({
  name: classById(tclassId)?.name ?? '',
  // an address of the local network does not tell where the phone is, so no region is suggested
  otherData: { districts: examOf(tclassId)?.byRegion ? districts : [{ provinces: [wholeCountry] }] },
}))

/** The bank package of a class has the id of the class. */
answer(Exam.GET_AREA_BY_TCLASS_CODE, ({ classCode }) => {
  const { id } = classByCode(classCode) ?? refuse('NO_BANK', '该科目暂无题库')
  return { id }
})
