/*
 * Fills the sample database with the banks, uploads and answers of Wang and Zhao. The order of the
 * blocks matters: the waiting import belongs to a bank created before it, and the mistakes are
 * made from questions that the block of uploads has added. Wang's questions are written as rows
 * with fixed ids, while Zhao's go through `addQuestions`.
 */
import { eq } from 'drizzle-orm'
import { TestType } from '@/api/attempt'
import { FORMAT_EXAMPLE, readQuestions } from '@/api/readQuestions'
import { questions } from '../../content/questions'
import type { Question } from '../../content/types'
import { samples } from '../../database/samples'
import { DAY, daysAgo } from '../../time'
import { WANG, ZHAO } from '../account/samples'
import { logAnswer } from '../paper/log'
import { readAnswer } from '../paper/marking'
import { sampleEntry } from '../paper/samples'
import { grant } from '../purchase/rights'
import { stemOf, textOf } from '../question/forms'
import { importLine, NOT_BOUGHT } from './manualImports'
import { questionOf } from './questions'
import { addQuestions } from './store'
import { bankUploads, ownBanks, ownQuestions } from './tables'

/**
 * The tests name this bank, and its first question 5001, by number.
 */
const WANGS_BANK = 501
const WANGS_QUESTIONS = 25

/**
 * The position sets both the id and the order: the first question gets 5001 and place 1, the last
 * of 25 gets 5025 and place 25.
 */
const uploaded = (question: Question, at: number): typeof ownQuestions.$inferInsert => ({
  id: 5001 + at,
  title: textOf(question.stem),
  content: JSON.stringify(stemOf(question)),
  questionType: question.type,
  status: 'FINISHED',
  isAnswer: Number(question.answers.length > 0),
  answerContent: JSON.stringify({ strAnswerList: question.answers }),
  answerAnalysis: question.analysis,
  gxQuestionId: question.id,
  gxSort: at + 1,
  gxContent: '',
  userId: WANG.uid,
  userUploadId: WANGS_BANK,
  changeTime: daysAgo(7),
})

/** Makes each row of a table a line, because users can't write tables. Pictures stay. */
const asWritten = (question: Question): Question =>
  ({ ...question, stem: question.stem.replace(/<\/(t[hd])><\1>/g, ' ').replace(/(<(?!img)[^>]*>)+/g, '\n') })

samples('own bank', (db) => {
  db.insert(ownBanks).values({ id: WANGS_BANK, uid: WANG.uid, name: '施工管理错题整理', addTime: daysAgo(7) }).run()
  // The tables must be turned into lines first, because the title and the content are both made
  // from the stem.
  db.insert(ownQuestions).values(questions.slice(0, WANGS_QUESTIONS).map(asWritten).map(uploaded)).run()
})

const ZHAOS_BANK = 598
const ONE_IMPORT = 801
const THREE_IMPORTS = 803

samples('a manual import that waits', (db) => {
  grant(importLine(THREE_IMPORTS), WANG, db)
  // The questions are already read and stored with the upload, but don't count as part of the bank
  // while it waits. It is due two days after the samples are made.
  db.insert(bankUploads).values({
    uid: WANG.uid,
    bankId: WANGS_BANK,
    uploadType: 'system',
    fileName: '考前冲刺班讲义习题.doc',
    status: 'PENDING',
    questions: readQuestions(FORMAT_EXAMPLE),
    dueTime: Date.now() + 2 * DAY,
    addTime: daysAgo(1),
  }).run()
})

/** Zhao has used her one manual import, and has handed in another document. */
samples('uploads of every outcome', (db) => {
  const { uid } = ZHAO
  const example = readQuestions(FORMAT_EXAMPLE)
  const [common, safety] = [{ id: ZHAOS_BANK, uid, name: '公共常识随手记', isTop: true }, { id: 599, uid, name: '单位安全知识竞赛' }]
  const on = (days: number) => ({ uid, addTime: daysAgo(days), finishTime: daysAgo(days) })

  grant(importLine(ONE_IMPORT), ZHAO, db)
  db.insert(ownBanks).values([common, safety].map(bank => ({ ...bank, addTime: daysAgo(6) }))).run()
  // The numbers under `added` below must match these two calls: all questions of the example for
  // the first bank, and only its last one for the second.
  addQuestions(example, common, db)
  addQuestions(example.slice(-1), safety, db)
  db.insert(bankUploads).values([
    { ...on(6), bankId: common.id, uploadType: 'self', fileName: '常识笔记.txt', status: 'FINISHED' },
    { ...on(5), bankId: common.id, uploadType: 'self', fileName: '常识练习题.docx', status: 'FINISHED', added: example.length },
    { ...on(4), bankId: safety.id, uploadType: 'system', fileName: '安全知识问答.doc', status: 'FINISHED', added: 1 },
    { ...on(2), bankId: safety.id, uploadType: 'system', fileName: '竞赛复习题.xls', status: 'REJECTED', rejectReason: NOT_BOUGHT, questions: example },
  ]).run()
})

/** Zhao has answered all questions of her pinned bank once, and every second answer was wrong. */
samples('mistakes in an own bank', (db) => {
  const done = db.select().from(ownQuestions).where(eq(ownQuestions.userUploadId, ZHAOS_BANK)).all().map(questionOf)
  // Positions begin at 0, so the second and fourth of the five questions are answered wrongly.
  for (const [at, question] of done.entries()) {
    const answer = readAnswer(question, sampleEntry(question, at % 2 === 1).groupList)
    logAnswer({ question, answer, testType: TestType.sequence, addTime: daysAgo(3) }, ZHAO, db)
  }
})
