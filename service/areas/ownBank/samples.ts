import { questions } from '../../content/questions'
import type { Question } from '../../content/types'
import { samples } from '../../database/samples'
import { daysAgo } from '../../time'
import { WANG } from '../account/samples'
import { stemOf, textOf } from '../question/forms'
import { ownBanks, ownQuestions } from './tables'

const WANGS_BANK = 501
const WANGS_QUESTIONS = 25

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

samples('own bank', (db) => {
  db.insert(ownBanks).values({ id: WANGS_BANK, uid: WANG.uid, name: '施工管理错题整理', addTime: daysAgo(7) }).run()
  db.insert(ownQuestions).values(questions.slice(0, WANGS_QUESTIONS).map(uploaded)).run()
})
