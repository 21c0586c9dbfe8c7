/** Papers as files to print, for users who may take the paper. */
import { Exam } from '@/api'
import type { DownloadKind } from '@/api/paper'
import { addresses } from '../../addresses'
import { classById } from '../../content/catalogue'
import type { Paper } from '../../content/papers'
import { paperById, questionsIn } from '../../content/papers'
import { printedAnswer, printedOptions } from '../../content/printed'
import type { Question } from '../../content/types'
import { answer, refuse } from '../../http/answer'
import { dateTime, NEVER } from '../../time'
import { rightsTo } from '../purchase/rights'
import { checkPaper, maySit } from './rights'
import { paragraphsOf, textPdf } from './textPdf'

const paperOf = (id: number) => paperById(id) ?? refuse('NOT_FOUND', '试卷不存在或已下架')

/**
 * Returns the lines of the document. With kind 'bt' each solution follows its question; otherwise
 * all solutions are gathered at the end, under their own heading.
 */
function printed(paper: Paper, kind: DownloadKind): string[] {
  const all = questionsIn(paper)

  function task(question: Question) {
    const { material = '', stem } = question
    const at = all.indexOf(question)
    // Material shared by neighbouring questions is printed once: if questions 4 to 6 have the same
    // text, it appears only before 4. Numbers run on across sections, since `at` is the place in
    // the whole paper.
    const texts = [material === all[at - 1]?.material ? '' : material, `${at + 1}. ${stem}`, ...printedOptions(question).map(option => option.join('. '))]
    return texts.flatMap(paragraphsOf)
  }

  function solution(question: Question) {
    return [`第${all.indexOf(question) + 1}题答案：${printedAnswer(question)}`, `解析：${question.analysis}`].flatMap(paragraphsOf)
  }

  const withSolutions = kind === 'bt'
  const block = (question: Question) => [...task(question), ...withSolutions ? solution(question) : [], '']
  return [
    paper.name,
    `满分${paper.totalPoints}分，考试时间${paper.minutes}分钟`,
    '',
    ...paper.sections.flatMap(({ title, questions }) => [`【${title}】`, ...questions.flatMap(block)]),
    ...withSolutions ? [] : ['【答案与解析】', ...all.flatMap(solution)],
  ]
}

/**
 * The time until which the user may take the paper: when the last right to it
 * expires. Without such a right the paper is free, and never expires.
 */
answer(Exam.GET_PERMISSION_DATE, ({ authId }, { user, db }) => {
  const paper = paperOf(authId)
  // Without a right this is not refused: the reply has no `expTime` and names the subject instead.
  if (!maySit(paper, user, db)) return { otherInfo: { areaId: paper.subjectId } }

  const { classPath } = classById(paper.subjectId)!
  // A bank right covers the paper if its product is anywhere on the path of the subject. The
  // dashes keep 10 from matching within 1011.
  const ends = [
    ...rightsTo('bank', user, db).filter(({ productId }) => classPath.includes(`-${productId}-`)),
    ...rightsTo('paper', user, db).filter(({ productId }) => productId === paper.id),
  ].map(({ until }) => until)
  // The latest end counts. `Math.max` of an empty list would be -Infinity, hence the separate
  // case.
  return { expTime: dateTime(ends.length ? Math.max(...ends) : NEVER) }
})

answer(Exam.DOWN_LOAD_PDF, ({ paperId, downType }, call) => {
  const paper = paperOf(paperId)
  // Must come before the next line, so that no file is made or kept for a user without the right.
  checkPaper(paper, call)
  // The address of the file travels in the envelope of the reply, and the model stays null.
  call.envelope.fileUrl = call.uploads.keep(textPdf(printed(paper, downType)), '.pdf', addresses(call.origin).uploads)
  return null
})
