/**
 * Certification as a student. The service cannot ask the ministry's register, so the review is simulated. A link with the code
 * of a report passes at once, unless another account has used the code. A link without a code waits, and is then refused.
 */
import { and, eq, ne } from 'drizzle-orm'
import { User } from '@/api'
import type { StudentAuthStatus } from '@/api/students'
import { StudentCode } from '@/api/students'
import type { Call } from '../../http/answer'
import { answer, refuse } from '../../http/answer'
import { changePerson } from '../account/people'
import { people } from '../account/tables'
import { studentApplications } from './tables'

/**
 * Ten minutes in milliseconds. The message for a review in progress names the same time, so change
 * both together.
 */
export const REVIEW_TAKES = 10 * 60 * 1000

const LONGEST_LINK = 500

/**
 * The code must have 12 to 16 letters or digits and end at &, # or the end of the link; one of 17
 * gives null. Capitals make links that differ only in case yield the same code.
 */
const reportCodeIn = (link: string) => /[?&]vcode=([a-z\d]{12,16})(?:[&#]|$)/i.exec(link)?.[1].toUpperCase() ?? null

/**
 * Only certified accounts count. A code that another user has merely submitted does not block this
 * one.
 */
const isUsedByAnother = (reportCode: string, { user, db }: Call) => !!db.select().from(studentApplications)
  .innerJoin(people, eq(people.uid, studentApplications.uid))
  .where(and(eq(studentApplications.reportCode, reportCode), ne(people.uid, user.uid), eq(people.isStudent, true)))
  .get()

function statusOf({ user, db }: Call): StudentAuthStatus {
  if (user.isStudent) return { code: StudentCode.certified, msg: '已认证' }

  const application = db.select().from(studentApplications).where(eq(studentApplications.uid, user.uid)).get()
  if (!application) return { code: '100', msg: '未认证' }
  // A code certifies its user at once unless it is taken, so an application that has a code but no
  // certified user was turned down for that reason.
  if (application.reportCode) return { code: StudentCode.usedByAnother, msg: '这份学籍报告已被其他账号用于认证' }

  return Date.now() < application.addTime + REVIEW_TAKES
    ? { code: StudentCode.inReview, msg: '认证资料审核中，预计10分钟内完成' }
    : { code: StudentCode.unverified, msg: '链接中没有在线验证码，请复制报告的完整链接' }
}

answer(User.QUERY_STUDENT_AUTH_STATUS, (_, call) => statusOf(call))

answer(User.SUBMIT_STUDENT_CERT, (ask, call) => {
  const { user, db } = call
  // Trimmed first, because the pattern below allows no white space, not even at the end.
  const linkAddress = ask.linkAddress.trim()
  if (user.isStudent) refuse('STUDENT_ERROR', '您已通过大学生认证')
  if (!user.phone) refuse('PHONE_ERROR', '大学生认证需先实名认证')
  if (!/^https?:\/\/\S+$/i.test(linkAddress) || linkAddress.length > LONGEST_LINK) refuse('LINK_ERROR', '请输入以http开头的完整链接地址')

  const application = { linkAddress, reportCode: reportCodeIn(linkAddress), addTime: Date.now() }
  // Each user has one row. A new application replaces the link, the code and the time, so the wait
  // starts again and an old code is forgotten.
  db.insert(studentApplications).values({ uid: user.uid, ...application })
    .onConflictDoUpdate({ target: studentApplications.uid, set: application })
    .run()
  // The application is stored even if the code is taken, since statusOf needs it to tell the user
  // why.
  if (application.reportCode && !isUsedByAnother(application.reportCode, call)) changePerson(user, { isStudent: true }, db)
})
