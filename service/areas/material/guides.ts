/** The guides of an exam. The code of a guide is its id. */
import { and, eq } from 'drizzle-orm'
import { Exam } from '@/api'
import { NOTE_LENGTH } from '@/api/attempt'
import type { GuideItem, GuideTag } from '@/api/material'
import { classById, classesIn } from '../../content/catalogue'
import type { Guide } from '../../content/guides'
import { guideById, guidesOf, guideTypes, isAboutMethod } from '../../content/guides'
import { materialsIn } from '../../content/materials'
import { pageOf } from '../../database/paging'
import type { Call } from '../../http/answer'
import { answer, refuse, refuseShape } from '../../http/answer'
import { localTime } from '../paper/notes'
import { fileAddress } from './files'
import { guideVotes } from './tables'

/** The `urlType` of a tag that opens a guide, and of one that opens a page of the app. */
const [TO_GUIDE, TO_PAGE] = [1, 2]

export const findGuide = (code: number | string) => guideById(code) ?? refuse('NOT_FOUND', '指南不存在或已下架')

export const guidesOfType = (examId: number, typeId?: number | string) =>
  guidesOf(examId).filter(guide => !Number(typeId) || guide.typeId === Number(typeId))

/** The types for which an exam has guides, each with its guides. */
export const guideGroups = (examId: number) =>
  guideTypes.map(({ id, name }) => ({ name, guides: guidesOfType(examId, id) })).filter(({ guides }) => guides.length > 0)

export const voteOn = ({ id }: Guide, { visitor, db }: Call) =>
  visitor && db.select().from(guideVotes).where(and(eq(guideVotes.uid, visitor.uid), eq(guideVotes.guideId, id))).get()?.vote

const itemOf = ({ id, title, typeId, addTime }: Guide): GuideItem =>
  ({ guideCode: String(id), guideTitle: title, typeId, addTime: localTime(addTime) })

const studyPlansOf = (examId: number) => materialsIn(examId).filter(({ kind, price, pointId }) => kind === 'file' && !price && !pointId)

answer(Exam.GET_GUIDE_TYPE_LIST, () => guideTypes.map(type => ({ ...type, typeName: type.name })))

answer(Exam.GET_GUIDE_LIST, ({ examId, guideTypeId, pageNum, pageSize }) =>
  pageOf(guidesOfType(examId, guideTypeId).map(itemOf), pageNum, pageSize))

answer(Exam.GET_TEST_GUIDE, ({ examId, size }) => guidesOf(examId).slice(0, size).map(itemOf))

const TOOLS: GuideTag = {
  tagName: '备考工具',
  tageList: [
    { tagName: '模拟试卷', urlCode: '/sub/exam/main/paperList/paperList?pid=0', urlType: TO_PAGE },
    { tagName: '历年真题', urlCode: '/sub/exam/main/paperList/paperList?pid=1', urlType: TO_PAGE },
    { tagName: '免费资料', urlCode: '/sub/doc/main/studyMaterial/studyMaterial?isFree=1', urlType: TO_PAGE },
  ],
}

/** The tag for a group of guides. A group of fewer than three is sent as a list of guides. */
function tagOf({ name, guides }: { name: string, guides: Guide[] }): GuideTag {
  if (guides.length < 3) return { tagName: name, examGuides: guides.map(({ id, tag }) => ({ guideCode: String(id), guideName: tag })) }
  return { tagName: name, tageList: guides.map(({ id, tag }) => ({ tagName: tag, urlCode: String(id), urlType: TO_GUIDE })) }
}

answer(Exam.GET_EXAM_TAGS, ({ examId }) => {
  const tags = guideGroups(examId).map(tagOf)
  return { examGuideTags: tags.length ? [...tags, TOOLS] : [] }
})

answer(Exam.GET_GUIDE_DETAIL, ({ guideCode }, call) => {
  const guide = findGuide(guideCode)
  const { id, text, examId } = guide
  const plans = isAboutMethod(guide) ? studyPlansOf(examId) : []
  return {
    examGuide: {
      ...itemOf(guide),
      id,
      guideContent: text,
      tclassPath: classById(examId)!.classPath,
      tclassId: classesIn(examId)[0]?.id ?? 0,
      updown: voteOn(guide, call) ?? '' as const,
    },
    materials: plans.map(plan => ({ title: plan.title, url: fileAddress(plan, call) })),
  }
})

/** Stores a vote on a guide. Later votes by the same user change nothing. */
answer(Exam.GUIDE_UP_DOWN, ({ guideId, updown, demo = '' }, { user, db }) => {
  if (updown !== 'UP' && updown !== 'DOWN') refuseShape()
  if (updown === 'DOWN' && !demo.trim()) refuse('PARAM_ERROR', '反馈意见不能为空')
  if (demo.length > NOTE_LENGTH) refuse('PARAM_ERROR', `反馈意见最多${NOTE_LENGTH}字`)

  db.insert(guideVotes).values({ uid: user.uid, guideId: findGuide(guideId).id, vote: updown, feedback: demo }).onConflictDoNothing().run()
  return true
})
