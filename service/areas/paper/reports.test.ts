/*
 * Sends requests to a service as named users, and compares the replies with figures worked out
 * from the papers themselves. Most cases begin with the same attempt at a free mock paper, made by
 * Li, with two choice questions and two texts answered. They then ask for its report, score its
 * texts or look up its questions. Where a reply doesn't show the effect, the table of wrong
 * questions is read directly.
 */
import { describe, expect, it } from 'vitest'
import { Exam } from '@/api'
import { Collected, PaperSource } from '@/api/attempt'
import { EstimationStatus, ItemState } from '@/api/paper'
import { isWritten } from '@/api/question'
import { pointsOf } from '../../content/paperSections'
import { papersOf, PaperType, PriceType, questionsIn } from '../../content/papers'
import { pointById, questionsOf } from '../../content/pool'
import { useService } from '../../testService'
import { LI } from '../account/samples'
import { sampleEntry } from './samples'
import { wrongQuestions } from './tables'

const service = useService()

/**
 * The order matters: the first mock paper must be open to Li, and the second must be for members,
 * which the download test asserts before it relies on it.
 */
const [FREE, MEMBERS] = papersOf(1011, { type: PaperType.mock })
const CHOICES = questionsIn(FREE).filter(({ type }) => !isWritten(type))
/**
 * The cases need at least three texts, since an estimation below scores the two answered ones and
 * a third that was left empty.
 */
const TEXTS = questionsIn(FREE).filter(({ type }) => isWritten(type))

/** Li answers the first choice question right and the second one wrong, writes two texts, and leaves the other questions open. */
async function sit({ handsIn = true } = {}) {
  // The default hands the paper in. With handsIn false the same answers are sent by the temporary
  // save, so the attempt stays open and its report must be refused.
  const li = service.as(LI.userName)
  const testId = (await li(Exam.SIMPLE_CONTENT, { isTest: 1, paperId: FREE.id, type: PaperSource.stored, mode: 'zt' })).model!.recid
  const answerList = [sampleEntry(CHOICES[0]), { ...sampleEntry(CHOICES[1], false), isMark: 1 as const }, sampleEntry(TEXTS[0]), sampleEntry(TEXTS[1])]
  await li(handsIn ? Exam.FINISH : Exam.FINISHI_TEMP, { testId, realTime: 75, answerList, errorFlag: 0 })

  // Scores are matched to texts by position: estimate(5, 0) gives 5 points to the first text and 0
  // to the second. Text is accepted besides numbers, so that tests can send both forms.
  const estimate = (...scores: (string | number)[]) =>
    li(Exam.FINISH_GUFEN, { testId, itemList: scores.map((myScore, at) => ({ btid: 0, stid: TEXTS[at].id, myScore })) })
  // The report is a function, so a test can fetch it again after an estimation and see the new
  // figures.
  return { li, testId, estimate, report: async () => (await li(Exam.TEST_REPORT, { testId })).model! }
}

const wrongBook = () => service.rows(wrongQuestions).filter(({ uid }) => uid === LI.uid)

describe('a report', () => {
  it('counts choices and texts separately, and shows every question once on each sheet', async () => {
    const report = await (await sit()).report()

    // Two choices and two texts were answered, so four fewer than all questions are open.
    expect(report).toMatchObject({ totalCount: FREE.questionCount, notDoneCount: FREE.questionCount - 4, myTestTime: 75 })
    // Texts stay out of these figures. Of the choices, one is right, one is wrong, and the other
    // CHOICES.length - 2 are open.
    expect(report.objective).toEqual({ rightCount: 1, errorCount: 1, notDoneCount: CHOICES.length - 2, totalCount: CHOICES.length })
    const byType = report.typeList.flatMap(({ itemList }) => itemList)
    expect(byType.slice(0, 3).map(({ state, isMark }) => [state, isMark]))
      .toEqual([[ItemState.right, false], [ItemState.wrong, true], [ItemState.open, false]])
    // The syllabus sheet groups the questions differently, so they are put back in paper order
    // first. Equality then proves that none is missing or listed twice.
    expect(report.loreList.flatMap(({ itemList = [] }) => itemList).sort((one, other) => one.paperSort - other.paperSort)).toEqual(byType)
  })

  it('is refused while the exam is running, and to other users', async () => {
    const running = await sit({ handsIn: false })
    expect((await running.li(Exam.TEST_REPORT, { testId: running.testId })).resultCode).toBe('NOT_FINISHED')
    expect((await running.estimate(1)).resultCode).toBe('NOT_FINISHED')

    const { testId } = await sit()
    expect((await service.as('hanmeimei')(Exam.TEST_REPORT, { testId })).resultCode).toBe('NOT_FOUND')
  })
})

describe('an estimation', () => {
  it('adds its points, puts a failed text into the wrong-question book once, and leaves an empty text without points open', async () => {
    const { estimate, report } = await sit()
    // The first text gets full points, the second fails with 0, and the third, which has no
    // answer, also gets 0.
    await estimate(String(pointsOf(TEXTS[0])), 0, 0)

    // An empty answer with 0 points still counts as open, so the number stays at four fewer than
    // all. Points above 0 would have made the third text count as answered.
    expect(await report()).toMatchObject({ myScore: pointsOf(CHOICES[0]) + pointsOf(TEXTS[0]), notDoneCount: FREE.questionCount - 4 })
    const book = wrongBook()
    // The wrong choice was there from the hand-in, and the failed text joins it. Sorting both
    // sides alike makes the order of the rows irrelevant.
    expect(book.map(({ questionId }) => questionId).sort()).toEqual([CHOICES[1].id, TEXTS[1].id].sort())

    // Sending the same scores again must leave the rows exactly as they were, without a second
    // entry for the failed text.
    await estimate(String(pointsOf(TEXTS[0])), 0, 0)
    expect(wrongBook()).toEqual(book)
  })

  it('is complete when all texts have a score, and does not change the number of right answers in the list and in the report', async () => {
    const { li, estimate, report } = await sit()
    await estimate(pointsOf(TEXTS[0]), 0)

    const [record] = (await li(Exam.TEST_LIST, { tclassId: 1011, pageNum: 1, pageSize: 10 })).model!.datas
    // A score of 0 counts as scored. The texts without an answer have no score at all, but they
    // aren't counted as waiting for one.
    expect(record.unscoredCount).toBe(0)
    // Only the first choice counts as right. The first text has full points, yet must not raise
    // either number to 2.
    expect([record.rightQuestion, (await report()).objective?.rightCount]).toEqual([1, 1])
  })

  it.each([-1, 99, 'x'])('with a score of %s is refused as a whole', async (score) => {
    const { estimate, report } = await sit()
    // The first score is valid and the second isn't. The total must still be the points of the
    // right choice alone, which shows that the valid score wasn't kept either.
    expect((await estimate(1, score)).resultCode).toBe('PARAM_ERROR')
    expect((await report()).myScore).toBe(pointsOf(CHOICES[0]))
  })

  it('cannot change the mark of a choice question', async () => {
    const { li, testId } = await sit()
    // This is the choice that Li answered wrong, so accepting a point for it would change the
    // result.
    expect((await li(Exam.FINISH_GUFEN, { testId, itemList: [{ btid: 1, stid: CHOICES[1].id, myScore: 1 }] })).resultCode).toBe('PARAM_ERROR')
  })

  it('of the latest exam leads to the report after the paper is handed in', async () => {
    const han = service.as('hanmeimei')
    const list = async () => (await han(Exam.GET_MINAPP_REAL_PAPER_LIST, { tclassId: 1011 })).model!
    // The list must begin with the latest exam, the only one of the two that offers an estimation.
    const [latest, older] = await list()
    expect([latest.showStatus, older.showStatus]).toEqual([EstimationStatus.estimate, EstimationStatus.practise])

    const testId = (await han(Exam.SIMPLE_CONTENT, { isTest: 1, paperId: latest.id, type: PaperSource.stored, mode: 'zt' })).model!.recid
    // An empty answer list will do, because the status is expected to change with the hand-in
    // itself.
    await han(Exam.FINISH, { testId, realTime: 1, answerList: [] })
    expect((await list())[0]).toMatchObject({ showStatus: EstimationStatus.estimated, testId, isUpdate: 0 })
  })
})

describe('a single question', () => {
  // The collection lookup goes by questionId and the wrong-question book by myAskRecId, so the
  // latter can stay empty for the first kind.
  const lookup = (questionId: number, myAskRecId = '') => ({ questionId, myAskRecId, tclassId: 1011, isError: 1 as const })

  it('opens for users who have worked on it or bought the bank, but not for users who have only collected it', async () => {
    const { li } = await sit()
    // Questions of free points open for everybody, and would hide the rule under test.
    const paid = questionsOf(1011).filter(({ pointId }) => !pointById(pointId)!.isFree)
    // The search compares objects, so the paper and the pool must hand out the same ones. The
    // first match lies in the paper that Li took, the second outside it.
    const [met, unmet] = [true, false].map(isMet => paid.find(question => questionsIn(FREE).includes(question) === isMet)!)
    await li(Exam.ADD_COLLECT, { type: Collected.question, collectId: unmet.id, title: '', tclassId: 1011 })

    expect((await li(Exam.QUESTION_DETAIL, lookup(met.id))).model?.answerAnalysis).toBe(met.analysis)
    expect((await li(Exam.QUESTION_DETAIL, lookup(unmet.id))).resultCode).toBe('PERMISSION_ERROR')
    expect((await service.as('hanmeimei')(Exam.QUESTION_DETAIL, lookup(unmet.id))).resultCode).toBe('SUCCESS')
  })

  it('in the wrong-question book includes the wrong answer, and opens only for its owner', async () => {
    const { li } = await sit()
    const [{ id, questionId, answer }] = wrongBook()

    // The reply joins the letters with commas, as join does without an argument.
    expect((await li(Exam.MY_TEST_QUESTION_DETAIL, lookup(questionId, String(id)))).model?.textAnswer).toBe(answer.join())
    expect((await service.as('hanmeimei')(Exam.MY_TEST_QUESTION_DETAIL, lookup(questionId, String(id)))).resultCode).toBe('NOT_FOUND')
  })
})

it('a paper can be downloaded only by users who may take it', async () => {
  expect(MEMBERS.priceType).toBe(PriceType.member)
  const wish = { paperId: MEMBERS.id, downType: 'zt' as const }
  const [li, han] = [service.as(LI.userName), service.as('hanmeimei')]

  // Li's reply has nothing but the area, and the download is then refused.
  expect((await li(Exam.GET_PERMISSION_DATE, { tclassId: 1011, authId: MEMBERS.id })).model).toEqual({ otherInfo: { areaId: 1011 } })
  expect((await li(Exam.DOWN_LOAD_PDF, wish)).resultCode).toBe('PERMISSION_ERROR')

  const { fileUrl } = await han(Exam.DOWN_LOAD_PDF, wish)
  // A PDF file starts with these characters, so this checks that the address delivers a document
  // and not an error page.
  expect(await (await fetch(fileUrl!)).text()).toMatch(/^%PDF/)
})
