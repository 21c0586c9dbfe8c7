import { Exam } from '@/api'
import { classById, classesOnPath } from '../../content/catalogue'
import { papers } from '../../content/papers'
import { pageOf } from '../../database/paging'
import { answer } from '../../http/answer'
import { plain, wordsOf } from '../../words'

const entries = papers.map(({ id, name, subjectId }) => {
  const path = classesOnPath(classById(subjectId)!.classPath)
  return {
    hit: { id, paperName: name, classPathNameList: path.map(node => node.name) },
    names: plain([name, ...path.map(node => node.shortName)].join(' ')),
  }
})

/** Finds papers. Every word must be in the name of the paper, or in the short name of its exam or subject. */
answer(Exam.SEARCH_PAPER, ({ keyword, pageNum, pageSize }) => {
  const words = wordsOf(keyword)
  const found = words.length ? entries.filter(({ names }) => words.every(word => names.includes(word))) : []
  return pageOf(found.map(({ hit }) => hit), pageNum, pageSize)
})
