/** Reports of faulty questions, and what becomes of them. */
import { desc, eq } from 'drizzle-orm'
import { html } from 'hono/html'
import { User } from '@/api'
import { questionById } from '../../content/pool'
import type { Db } from '../../database/connection'
import { pageFrom } from '../../database/paging'
import { answer } from '../../http/answer'
import { dateTime } from '../../time'
import { personCalled } from '../account/people'
import { desk } from '../app/site'
import { letters } from '../app/tables'
import { textOf } from '../question/forms'
import { tell } from './messages'
import { corrections } from './tables'

type Correction = typeof corrections.$inferSelect

/** The page has no login. A report whose address does not name an account by both its id and its name is nobody's. */
desk('/site/userearnings/error_correct_jfc.aspx', '试题纠错', '请写明题目、答案或解析哪里有错误。', (letter, db) => {
  const { userid, username = '', questionId } = letter.about
  const sender = personCalled(username, db)
  if (!sender || sender.uid !== Number(userid)) return db.insert(letters).values({ kind: 'TKERROR', ...letter }).run()

  db.insert(corrections).values({ uid: sender.uid, questionId: Number(questionId) || 0, content: letter.content }).run()
})

const VERDICTS = {
  COMPLETED: '您提交的纠错已通过审核，感谢您帮助我们完善题库。',
  REJECT: '您提交的纠错经老师核对未被采纳，感谢您的反馈。',
}

/** Settles a correction, and tells its sender. */
export function review(correction: Correction, status: keyof typeof VERDICTS, addTime: number, db: Db) {
  db.update(corrections).set({ status }).where(eq(corrections.id, correction.id)).run()
  tell(correction, VERDICTS[status], { clickUri: '/sub/my/main/myCorrect/myCorrect', addTime }, db)
}

/** The sender's words, and below them the question. */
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
