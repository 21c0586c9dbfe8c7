/** The knowledge points of a subject, with what the user has done on each. */
import { Exam } from '@/api'
import type { LoreNode } from '@/api/practice'
import { TestType, withPremium } from '@/api/attempt'
import { classByCode } from '../../content/catalogue'
import { isUnder, pointById, pointTree, questionsOf } from '../../content/pool'
import type { KnowledgePoint } from '../../content/types'
import { answer, refuse } from '../../http/answer'
import { ownsBank } from '../bank/permission'
import { figuresOf, latestAnswers } from '../paper/log'
import { placesIn, startAfresh } from './places'

/** The kinds of practice that count for a knowledge point. The premium set has its own figures. */
export const pointPractice = (isJingpin = 0) => [withPremium(TestType.point, !!Number(isJingpin))]

type PointLinks = (pointId: number) => Pick<LoreNode, 'courseId' | 'chapterId' | 'materialFlag'> | undefined

/**
 * The results are merged in the order of registration, so a later entry overrides an earlier one
 * on the same field.
 */
const linkers: PointLinks[] = []

/** The areas of courses and materials register here what they have on a knowledge point. */
export const linkPoints = (linksOf: PointLinks) => linkers.push(linksOf)

answer(Exam.GET_LORE_TREE_BY_CODE, ({ code, provinceCode, isJingpin, courseOrMaterial }, { visitor, db }) => {
  const subject = classByCode(code)
  if (!subject) return []

  const bank = questionsOf(subject.id, { region: provinceCode, onlyPremium: !!Number(isJingpin) })
  // Without a visitor there is no scope. The tree is still sent, but without answers and without a
  // place to continue.
  const scope = visitor && { uid: visitor.uid, tclassId: subject.id, testTypes: pointPractice(isJingpin) }
  const given = scope ? latestAnswers(scope, db) : []
  const placeOf = scope && placesIn(scope, db)
  const isOwned = !!visitor && ownsBank(subject.id, visitor, db)

  function nodeOf({ id, name, isFree, children }: KnowledgePoint): LoreNode {
    // Each node filters the whole bank, so a question of a child point counts for its parents too.
    // The counts of different levels must not be added up.
    const questionIds = new Set(bank.filter(question => isUnder(question, id)).map(question => question.id))
    const answered = given.filter(({ questionId }) => questionIds.has(questionId))
    return {
      loId: id,
      loName: name,
      counts: questionIds.size,
      testcount: answered.length,
      rightRate: figuresOf(answered).rightRate,
      isFree: isFree || isOwned ? 'Y' : 'N',
      selfFree: isFree && !isOwned ? 'Y' : 'N',
      lastQuestionId: placeOf?.(answered, id),
      childLores: children.map(nodeOf),
      ...courseOrMaterial && Object.assign({}, ...linkers.map(linksOf => linksOf(id))),
    }
  }

  // Only top-level points without questions are dropped. A child point without questions stays in
  // childLores with counts 0.
  return pointTree(subject.id).map(nodeOf).filter(({ counts }) => counts > 0)
})

answer(Exam.CLEAR_LORE_TEST, ({ tclassId, loid, isJingpin }, { user, db }) => {
  // An unknown id must be refused and not treated as absent, because a request without a point
  // clears the practice in the whole subject.
  const point = loid ? pointById(loid) ?? refuse('NOT_FOUND', '该知识点不存在') : undefined
  // The point's own subject takes precedence over the tclassId sent with it, so the point and the
  // subject of the scope agree.
  startAfresh({ uid: user.uid, tclassId: point?.subjectId ?? Number(tclassId), pointId: point?.id, testTypes: pointPractice(isJingpin) }, db)
  return true
})
