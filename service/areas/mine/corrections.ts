/** Reports of faulty questions, and what the editors decide about them. */
import { and, desc, eq, lte } from 'drizzle-orm'
import { html } from 'hono/html'
import { User } from '@/api'
import { addresses } from '../../addresses'
import { questionById } from '../../content/pool'
import type { Db } from '../../database/connection'
import { pageFrom } from '../../database/paging'
import type { Call } from '../../http/answer'
import { answer, beforeAnswers } from '../../http/answer'
import type { SentFile } from '../../http/uploads'
import { settings } from '../../settings'
import { ticketsSignedWith } from '../../tickets'
import { dateTime, DAY } from '../../time'
import { giveFiles } from '../account/files'
import { personCalled } from '../account/people'
import type { Somebody } from '../account/tables'
import { keepLetter } from '../app/letters'
import { desk } from '../app/site'
import { textOf } from '../question/forms'
import { tell } from './messages'
import { corrections } from './tables'

type Correction = typeof corrections.$inferSelect

/**
 * The time in ms after which the simulated editors decide about a report. They
 * accept it if it gives a reason and the question is in the pool.
 */
const EDITORS_NEED = DAY
const SHORTEST_REASON = 5

const FORM = { title: '试题纠错', hint: '请写明题目、答案或解析哪里有错误。', mostPictures: 3 }

const { ticketFor, opens } = ticketsSignedWith(settings.reportSecret)

const reportOn = (questionId: number, uid: number) => `report of ${uid} on ${questionId}`

answer(User.CORRECTION_TICKET, ({ questionId }, { user }) => ticketFor(reportOn(Number(questionId), user.uid)))

/** Stores the pictures among the files, and returns their addresses. They are deleted with the sender's account. */
function keepPictures(files: SentFile[], sender: Somebody, { uploads, origin, db }: Call) {
  return files.slice(0, FORM.mostPictures).flatMap(file =>
    file.pictureType ? uploads.keep(file, file.pictureType, addresses(origin).uploads, own => giveFiles(own, sender, db)) : [])
}

/**
 * The page for reports. It has no login, and anybody can write a name into its address.
 * So a report without a valid ticket is stored without a sender.
 */
desk('/site/userearnings/error_correct_jfc.aspx', FORM, ({ content, about, files }, call) => {
  const { db } = call
  const questionId = Number(about.questionId)
  const sender = personCalled(about.username ?? '', db)
  if (!sender || !opens(reportOn(questionId, sender.uid), about)) {
    keepLetter({ kind: 'TKERROR', content, about }, db)
    return '内容已保存，感谢您的反馈。因未能确认您的账号，这条纠错不会显示在“我的纠错”中。'
  }

  const pictures = keepPictures(files, sender, call)
  db.insert(corrections).values({ uid: sender.uid, questionId, content, pictures }).run()
  const leftOut = files.length - pictures.length
  return `感谢您的反馈。${leftOut ? `有${leftOut}个文件因格式或数量限制未能附上。` : ''}老师将在一天内核对，结果可在“我的纠错”中查看。`
})

const VERDICTS = {
  COMPLETED: '您提交的纠错已通过审核，感谢您帮助我们完善题库。',
  REJECT: '您提交的纠错经老师核对未被采纳，感谢您的反馈。',
}

/** Accepts or rejects a report, and sends its sender a message. */
export function review(correction: Correction, status: keyof typeof VERDICTS, db: Db) {
  db.update(corrections).set({ status }).where(eq(corrections.id, correction.id)).run()
  tell(correction, VERDICTS[status], { clickUri: '/sub/my/main/myCorrect/myCorrect', addTime: correction.addTime + EDITORS_NEED }, db)
}

beforeAnswers((db) => {
  const isDue = and(eq(corrections.status, 'WAITING'), lte(corrections.addTime, Date.now() - EDITORS_NEED))
  for (const correction of db.select().from(corrections).where(isDue).all()) {
    const isSound = questionById(correction.questionId) && correction.content.trim().length >= SHORTEST_REASON
    review(correction, isSound ? 'COMPLETED' : 'REJECT', db)
  }
})

/** The text of the report, and the question below it. */
function contentOf({ content, questionId }: Correction) {
  const question = questionById(questionId)
  return String(html`<p>${content}</p>${question && html`<p>原题：${textOf(question.stem)}</p>`}`)
}

answer(User.CORRECTION_LIST, ({ pageNum, pageSize }, { user, db }) => pageFrom(corrections, {
  where: eq(corrections.uid, user.uid),
  orderBy: desc(corrections.id),
  page: pageNum,
  size: pageSize,
  show: row => ({ id: row.id, content: contentOf(row), attach: row.pictures?.join(','), status: row.status, createTime: dateTime(row.addTime) }),
}, db))
