/*
 * Finds papers by their own name or the names of their class, and returns one page of them with
 * the names along each paper's class path.
 */
import { Exam } from '@/api'
import { findNamed } from '@/api/findNamed'
import { classById, classesOnPath, namesOfClass } from '../../content/catalogue'
import { papers } from '../../content/papers'
import { pageOf } from '../../database/paging'
import { answer } from '../../http/answer'

answer(Exam.SEARCH_PAPER, ({ keyword, pageNum, pageSize }) => {
  const found = findNamed(papers, keyword, ({ name, subjectId }) => [name, ...namesOfClass(subjectId)])
  const { datas, totalCount } = pageOf(found, pageNum, pageSize)
  // The path is built only for papers on the page, and each subject must exist in the catalogue.
  const pathOf = (subjectId: number) => classesOnPath(classById(subjectId)!.classPath).map(node => node.name)
  return { datas: datas.map(({ id, name, subjectId }) => ({ id, paperName: name, classPathNameList: pathOf(subjectId) })), totalCount }
})
