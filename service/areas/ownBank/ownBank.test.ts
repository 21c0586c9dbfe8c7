/*
 * Drives the requests for a user's own question banks against a running service, from handing in a
 * document to editing, testing and deleting, and compares the replies with the stored rows. Most
 * tests start with `newBank`, whose helpers all act as Li, so each test works on an empty bank of
 * its own. A few skip the service and call `documentQuestions` or `questionsIn` directly, because
 * only the reading matters there. The banks of Wang and Zhao come from the samples and play the
 * part of banks that Li doesn't own.
 */
import { readFileSync } from 'node:fs'
import { eq } from 'drizzle-orm'
import { expect, it } from 'vitest'
import { Common, Exam } from '@/api'
import { Collected, MODE_CODES, PaperSource, TestMode } from '@/api/attempt'
import type { UploadType } from '@/api/ownBank'
import { QuestionType } from '@/api/question'
import { FORMAT_EXAMPLE, readQuestions } from '@/api/readQuestions'
import { sectionsOf } from '../../content/paperSections'
import { questions } from '../../content/questions'
import { workbook } from '../../documents/writeDocument'
import { upload } from '../../testClient'
import { useService } from '../../testService'
import { LI } from '../account/samples'
import { grant } from '../purchase/rights'
import { documentQuestions, questionsIn } from './documentQuestions'
import { importLine } from './manualImports'
import { bankUploads, lastSaves, ownQuestions } from './tables'

const service = useService()

/**
 * These ids must stay equal to those in the samples: the test of ownership expects NOT_FOUND and
 * empty lists, which prove little about banks that don't exist.
 */
const WANGS_BANK = 501
const WANGS_QUESTION = 5001
const ZHAOS_BANK = 598

/** A new bank of Li's, and the way to hand a text in for it. */
async function newBank() {
  const li = service.as('lixiaolei')
  // Without an id and a file, the request creates an empty bank and replies with its id.
  const id = (await li(Exam.SAVE_AND_PARSE_USER_TIKU_BY_FILE, { tikuName: '复习题', introduction: '' })).model!

  // The whole reply is returned, because some tests check the model and others the result code.
  // Without an `uploadType` the upload is listed under "self".
  async function handIn(text: string, uploadType?: UploadType) {
    const fileUrl = await upload(service.url, '试题.txt', text)
    return li(Exam.SAVE_AND_PARSE_USER_TIKU_BY_FILE, { id, fileName: '试题.txt', fileUrl, uploadType })
  }

  const size = async () => (await li(Exam.GET_USER_TIKU_BY_ID, { id })).model![0].xcounts
  // Asks by the kind of upload and not by bank, so it lists the uploads of Li.
  const records = async (uploadType: UploadType) => (await li(Exam.IMPORT_MY_CLASS, { uploadType })).model!
  return { li, id, handIn, size, records }
}

it.each(['word', 'excel'])('offers a template for %s whose questions can all be imported', async (kind) => {
  const { model } = await service.as()(Common.GET_CONFIG_BY_CODE, { code: 'user_tiku_template1' })
  // The configuration is JSON in a string, with the address of a template under each kind of
  // document.
  const template = await fetch(JSON.parse(model!.configJson)[kind])
  expect(await documentQuestions(Buffer.from(await template.arrayBuffer()))).toEqual(readQuestions(FORMAT_EXAMPLE))
})

/**
 * The numbers begin at 1 but the titles at 0: `numbered(2)` gives "1.题0" and "2.题1", each with the
 * answer below. An empty answer leaves an empty line there.
 */
const numbered = (count: number, answer = '答案:对') => Array.from({ length: count }, (_, at) => `${at + 1}.题${at}\n${answer}`).join('\n')

// Each row holds a name, the text, the expected reply and the expected size of the bank. A
// positive reply is the number of questions added; -2000 stands for more than the 2000 allowed,
// and -1 for a text that can't be read as questions. Both negative replies must leave the bank
// empty. The rows with millions of characters also fail if a pattern takes so long on them that
// the test runs out of time.
it.each([
  ['as many questions as are allowed', numbered(2000), 2000, 2000],
  ['one more', numbered(2001), -2000, 0],
  ['headings', '期末复习\n一、判断题\n1.甲\n答案:对\n二、简答题（每题5分）\n2.乙\n答案:丙', 2, 2],
  ['far too many', numbered(2001) + '解'.repeat(2_000_000), -2000, 0],
  ['an endless answer', `1.甲\n答案:${'\r'.repeat(3_000_000)}乙`, -1, 0],
  ['200,000 numbers', '1.甲\n'.repeat(200_000), -2000, 0],
  ['far too many above a table, of which only the last have answers', `${numbered(6001, '')}\n${numbered(6001)}\n题目\t答案\n丙\t丁`, -2000, 0],
  ['answers in brackets', '1.甲\n【答案】对\n【解析】见教材', 1, 1],
  ['questions without numbers', '甲\n答案：对\n乙\n答案：错\n丙\n答案：对', 3, 3],
  ['questions numbered in signs that are unknown', '〔1〕甲\nA.一\nB.二\n答案：AB\n〔2〕乙\nA.一\nB.二\n答案：A', -1, 0],
  ['questions numbered in words', `${['一', '二', '三'].map(number => `${number}、甲\nA.一\nB.二\n`).join('')}答案：ABB`, 3, 3],
  ['answers before their questions', '答案\n1.A 2.B\n1.甲\nA.一\nB.二\n2.乙\nA.一\nB.二', 2, 2],
  ['questions without answers', '1.甲（5分）\n2.乙（5分）\n3.丙（10分）', 3, 3],
  ['nothing', '', -1, 0],
  ['no questions', '会议纪要\n下周开会', -1, 0],
])('imports all questions or none from a document with %s, and lists the document', async (_, text, result, added) => {
  const { handIn, size, records } = await newBank()
  expect((await handIn(text)).model).toBe(result)
  expect(await size()).toBe(added)
  // A document that adds nothing is still listed as finished, with a count of 0.
  expect(await records('self')).toMatchObject([{ status: 'FINISHED', xcounts: added }])
})

it('counts the questions without an answer, and never marks an answer to them as wrong', async () => {
  const { li, id, handIn, records } = await newBank()
  // Only 乙 has an answer, A. 甲 and 丙 have none, hence two unanswered questions of three.
  await handIn('1.甲\nA.一\nB.二\n2.乙\nA.一\nB.二\n答案：A\n3.丙\nA.一\nB.二')
  expect(await records('self')).toMatchObject([{ xcounts: 3, unanswered: 2 }])

  const own = { tclassId: id, tikuType: 'person' as const }
  const questions = service.rows(ownQuestions).filter(({ userUploadId }) => userUploadId === id)
  const { model: paperId } = await li(Exam.CREATE_EXERCISE_PAPER, { classId: id, tikuType: 'person', from: 10, questionCount: 3 })
  // The order of calls matters: the paper's id opens a sheet, and the sheet's `recid` is the test
  // that is finished and reported on below.
  const { model: sheet } = await li(Exam.SIMPLE_CONTENT, { isTest: 1, paperId: Number(paperId), type: PaperSource.exercise, mode: MODE_CODES[TestMode.exam] })
  // Answers 甲 and 乙 with B and leaves out 丙. B is wrong for 乙, but there is nothing to compare it
  // with for 甲, so the report may count one error only.
  const answerList = questions.slice(0, 2).map(question => ({ btid: 0, stid: question.id, groupList: [['B']] }))
  await li(Exam.FINISH, { testId: sheet!.recid, realTime: 1, errorFlag: 1, answerList })

  const { model: report } = await li(Exam.TEST_REPORT, { testId: sheet!.recid })
  expect(report!.objective).toEqual({ rightCount: 0, errorCount: 1, notDoneCount: 1, totalCount: 1 })
  // Answers 甲 once more, now outside a test. The list of mistakes must still hold 乙 alone, and
  // `toMatchObject` would fail on a second entry.
  await li(Exam.FINISH_QUESTION, { ...own, ...answerList[0] })
  expect((await li(Exam.ERROR_QUESTION_LIST, { classId: id, tikuType: 'person', pageNum: 1, pageSize: 10 })).model!.datas).toMatchObject([{ title: '乙' }])
})

it.each([
  ['counted.docx', [{ title: '水的化学式是H₂O，10³等于', option: { A: '100', B: '1000' } }, { questionType: 2 }, { questionType: 5 }]],
  ['typed.doc', [{ option: { A: '低热', B: '高热', C: '正常', D: '过低' } }, { strAnswerList: ['B'] }, { jiexiText: '因为' }]],
])('reads %s, which was saved by an office program', async (name, read) => {
  // Only the fields given above are compared, but the number of questions must match exactly. The
  // path is resolved from this module, so the working directory doesn't matter.
  expect(await documentQuestions(readFileSync(new URL(`../../documents/saved/${name}`, import.meta.url)))).toMatchObject(read)
})

it('finds the titles next to a column of types, and keeps a line such as "一、发现问题" in an answer', async () => {
  // "题目类型" begins like a heading for titles. If its column were taken for them, the title would be
  // "判断题" and not "甲".
  const sheet = await workbook('试题', [['题目类型', '题干', '答案'], ['判断题', '甲', '对']])
  expect(await documentQuestions(sheet)).toMatchObject([{ title: '甲' }])
  // The line is numbered like the heading of a section, but names no type of question, so it has
  // to stay in the answer.
  expect(questionsIn({ text: '1.甲\n答案:\n一、发现问题' })).toMatchObject([{ strAnswerList: ['一、发现问题'] }])
})

const UPLOAD = '/service/upload/files/0b1e5a3c-7f0e-4d53-9d0a-3f1c5b7a9e21.png'

// Each row holds a name, the text as written and the text to be kept. A "<" that doesn't begin an
// accepted picture becomes a full-width "＜", so readers still see the text but no tag arises. An
// accepted upload keeps only its path, so it doesn't depend on the address at which the phone
// reached the service.
it.each([
  ['an upload, wherever the phone found the service', `<img src="http://192.168.1.7:5173${UPLOAD}">`, `<img src="${UPLOAD}">`],
  ['a drawing of the samples', '<img src="/service/pictures/plan.svg" alt="图">', '<img src="/service/pictures/plan.svg" alt="图">'],
  ['a tag that loads nothing', '用<img>插图', '用＜img>插图'],
  ['tags for text, and signs of mathematics', '<p>、</p>，a<b且c>d', '＜p>、＜/p>，a＜b且c>d'],
  ['a picture inside the tag of another one', `<<img src="${UPLOAD}">img src=//example.com>`, `＜<img src="${UPLOAD}">img src=//example.com>`],
  ['a picture on another server', '<img src="https://example.com/a.png">', '＜img src="https://example.com/a.png">'],
  ['our path on a server without a protocol', `<img src="//example.com${UPLOAD}">`, `＜img src="//example.com${UPLOAD}">`],
  ['a tag in another spelling', '<IMAGE/src=//example.com>', '＜IMAGE/src=//example.com>'],
])('keeps only the tags of pictures on this service in a question with %s', async (_, written, kept) => {
  const { li, id, handIn } = await newBank()
  // The text goes in by both ways, as a document here and as a typed question next, since both
  // must keep the same.
  await handIn(`1.${written}\nA.甲\nB.${written}\n答案:A`)
  await li(Exam.SAVE_USER_TIKU_BY_ASK, { id, askList: [{ title: written, questionType: 3, jiexiText: written }] })
  // Relies on the order of the rows: the imported question was stored before the typed one.
  const [imported, saved] = service.rows(ownQuestions).filter(({ userUploadId }) => userUploadId === id)
  expect(JSON.parse(imported.content)).toMatchObject({ content: kept, option: { B: kept } })
  expect([JSON.parse(saved.content).content, saved.answerAnalysis]).toEqual([kept, kept])
  // The title is plain text for lists, so not even an accepted picture may leave its tag there.
  expect(imported.title).not.toMatch(/<im/i)
})

it('finds a question by a "<" in its title', async () => {
  const { li, id } = await newBank()
  // The title is stored with a full-width "＜", as in the rows above, so a search for the typed "<"
  // has to allow for that.
  await li(Exam.SAVE_USER_TIKU_BY_ASK, { id, askList: [{ title: '若a<b', questionType: QuestionType.shortAnswer }] })
  const { model } = await li(Exam.GET_USER_QUESTION_PAGE_LIST, { tikuId: id, askTitle: 'a<b', pageNum: 1, pageSize: 10 })
  expect(model!.datas).toHaveLength(1)
})

it('recognises the titles of all sections, and adds none of them to an answer', async () => {
  const sections = sectionsOf(questions)
  // Puts the title of each section right below an answer. A title that isn't recognised would be
  // read as part of that answer, which would then no longer be "Y".
  const text = sections.map(({ id, title }) => `${id}.甲\n答案：对\n二、${title}（每题1分）\n`).join('')
  expect(questionsIn({ text })).toMatchObject(sections.map(() => ({ strAnswerList: ['Y'] })))
})

it('adds questions only once if the app repeats the request, also after other requests', async () => {
  const { li, id } = await newBank()
  const save = (saveKey: number) => li(Exam.SAVE_USER_TIKU_BY_ASK, { id, saveKey, askList: [{ title: `${saveKey}`, questionType: QuestionType.shortAnswer }] })
  // The keys 1 and 2 come back after others, so remembering just the latest key wouldn't do. A
  // repeated request gets the same reply of 1 as the first, although it adds nothing.
  for (const saveKey of [1, 2, 1, 3, 2]) expect((await save(saveKey)).model).toBe(1)
  expect(service.rows(ownQuestions).filter(({ userUploadId }) => userUploadId === id).map(({ title }) => title)).toEqual(['1', '2', '3'])

  // Brings the number of different keys to 60, to show that no more than 50 are kept.
  for (let saveKey = 4; saveKey <= 60; saveKey++) await save(saveKey)
  expect(service.rows(lastSaves)).toHaveLength(50)
})

it('lets only its owner read or change a bank', async () => {
  const { li, id } = await newBank()
  const before = service.rows(ownQuestions)
  const question = { title: '改', questionType: QuestionType.shortAnswer }

  // One request names Li's own bank but a question of Wang's, so checking the bank alone isn't
  // enough.
  const replies = await Promise.all([
    li(Exam.GET_USER_QUESTION_PAGE_LIST, { tikuId: WANGS_BANK, askTitle: '', pageNum: 1, pageSize: 10 }),
    li(Exam.GET_ONE_QUQESTION_BY_ID, { id: WANGS_QUESTION }),
    li(Exam.SAVE_USER_TIKU_BY_ASK, { id: WANGS_BANK, askList: [question] }),
    li(Exam.SAVE_USER_TIKU_BY_ASK, { id, askList: [{ ...question, id: WANGS_QUESTION }] }),
    li(Exam.SAVE_AND_PARSE_USER_TIKU_BY_FILE, { id: WANGS_BANK, fileName: 'a.txt', fileUrl: 'a.txt' }),
    li(Exam.DELETE_USER_QUESTIONS_BY_IDS, { tikuId: WANGS_BANK, askIdList: [WANGS_QUESTION] }),
    li(Exam.UPDATE_TIKU_NAME, { id: WANGS_BANK, tikuName: '我的' }),
  ])
  // The set shrinks equal codes to one, so a single request with another result fails the test.
  expect(new Set(replies.map(({ resultCode }) => resultCode))).toEqual(new Set(['NOT_FOUND']))

  // These two deletions may reply as they like; what counts is that the rows are unchanged below.
  await li(Exam.DELETE_USER_QUESTIONS_BY_IDS, { tikuId: id, askIdList: [WANGS_QUESTION] })
  await li(Exam.USER_UPLOAD_DELETE, { pks: [ZHAOS_BANK] })
  expect((await li(Exam.GET_USER_TIKU_BY_ID, { id: WANGS_BANK })).model).toEqual([])
  expect(service.rows(ownQuestions)).toEqual(before)
})

it('hides the name of a bank from a user who collects something under its id', async () => {
  const li = service.as('lixiaolei')
  const kind = { type: Collected.paper, tikuType: 'person' } as const
  // Collecting succeeds even under Wang's bank, so the list of banks is what has to leave it out.
  expect((await li(Exam.ADD_COLLECT, { ...kind, collectId: 1, title: '卷', tclassId: WANGS_BANK })).resultCode).toBe('SUCCESS')
  expect((await li(Exam.COLLECT_CLASS_LIST, kind)).model).toEqual([])
})

it('counts a manual import only if the staff accept the document', async () => {
  const { li, id, handIn, size, records } = await newBank()
  const left = async () => (await li(Exam.GET_UPLOAD_COUNT, {})).model
  // Puts the due time of all of Li's uploads far into the past. Nothing is settled by this itself:
  // that happens in a later request, such as those of `left` and `size`.
  const letStaffFinish = () => service.db.update(bankUploads).set({ dueTime: 1 }).where(eq(bankUploads.uid, LI.uid)).run()

  // Li has no import yet, so the upload is rejected at once. Its id is kept, because the same
  // upload is submitted again below.
  const unpaid = (await handIn(FORMAT_EXAMPLE, 'system')).model!
  expect(await records('system')).toMatchObject([{ status: 'REJECTED', rejectReason: expect.stringContaining('购买') }])

  // Grants a single import. The document without questions must not use it up, so one is left
  // afterwards.
  grant(importLine(801), LI, service.db)
  await handIn('没有题目', 'system')
  letStaffFinish()
  expect([await left(), await size()]).toEqual([1, 0])

  // The rejected upload now takes the one import and waits. Until it is settled, neither another
  // document nor the deletion of the bank is accepted.
  await li(Exam.REPEAT_SUBMIT_USER_UPLOAD, { id: unpaid })
  expect((await handIn(FORMAT_EXAMPLE, 'system')).resultCode).toBe('PENDING_ERROR')
  expect((await li(Exam.USER_UPLOAD_DELETE, { pks: [id] })).resultCode).toBe('PENDING_ERROR')

  letStaffFinish()
  // Asks twice, because settling happens on reading: a second reading must not add the five
  // questions again.
  expect([await size(), await size()]).toEqual([5, 5])
  expect((await li(Exam.USER_UPLOAD_DELETE, { pks: [id] })).resultCode).toBe('SUCCESS')
  // Deleting the bank doesn't give the used import back.
  expect(await left()).toBe(0)
})
