/** The knowledge points of a subject, with what the user has done on each. */
import { Exam } from '@/api'
import type { LoreNode } from '@/api/practice'
import { TestType } from '@/api/attempt'
import { classByCode } from '../../content/catalogue'
import { isUnder, pointById, pointTree, questionsOf } from '../../content/pool'
import type { KnowledgePoint } from '../../content/types'
import { answer, refuse } from '../../http/answer'
import { ownsBank } from '../bank/permission'
import { clearAnswers, figuresOf, latestAnswers } from '../paper/log'

/** A point's figures are those of its own practice, which goes on where they end; the premium set keeps its own. */
export const pointPractice = (isJingpin = 0) => [Number(isJingpin) ? TestType.point + 100 : TestType.point]

answer(Exam.GET_LORE_TREE_BY_CODE, ({ code, provinceCode, isJingpin }, { visitor, db }) => {
  const subject = classByCode(code)
  if (!subject) return []

  const bank = questionsOf(subject.id, { region: provinceCode, onlyPremium: !!Number(isJingpin) })
  const given = visitor ? latestAnswers({ uid: visitor.uid, tclassId: subject.id, testTypes: pointPractice(isJingpin) }, db) : []
  const isOwned = !!visitor && ownsBank(subject.id, visitor, db)

  function nodeOf({ id, name, isFree, children }: KnowledgePoint): LoreNode {
    const questionIds = new Set(bank.filter(question => isUnder(question, id)).map(question => question.id))
    const answered = given.filter(({ questionId }) => questionIds.has(questionId))
    return {
      loId: id,
      loName: name,
      counts: questionIds.size,
      testcount: answered.length,
      rightRate: figuresOf(answered).rightRate,
      isFree: isFree || isOwned ? 'Y' : 'N',
      lastQuestionId: answered.at(-1)?.questionId,
      childLores: children.map(nodeOf),
    }
  }

  return pointTree(subject.id).map(nodeOf).filter(({ counts }) => counts > 0)
})

answer(Exam.CLEAR_LORE_TEST, ({ loid, isJingpin }, { user, db }) => {
  const point = pointById(loid) ?? refuse('NOT_FOUND', '该知识点不存在')
  clearAnswers({ uid: user.uid, tclassId: point.subjectId, pointId: point.id, testTypes: pointPractice(isJingpin) }, db)
  return true
})
