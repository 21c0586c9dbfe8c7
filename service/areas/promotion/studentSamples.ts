/*
 * Stores a certified student with her coupons, a package that is about to end, and seven checked
 * drafts of a thesis. The first sample creates her account, which the other two use for their
 * orders. The drafts go through checkLine and examine, as an order from the app does, so their
 * prices and passages are computed and not made up.
 */
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { eq } from 'drizzle-orm'
import { studyNotes } from '../../content/materials/studyNotes'
import { pushedKinds } from '../../content/popups'
import { samples } from '../../database/samples'
import { projectFolder } from '../../settings'
import { daysAgo } from '../../time'
import { LI, ZHAO } from '../account/samples'
import { people } from '../account/tables'
import { findPackage, packageLine } from '../bank/packages'
import { sampleOrder } from '../purchase/samples'
import { textOf } from '../question/forms'
import { pushedCoupons, studentApplications, theses } from './tables'
import { checkLine, examine } from './thesis/order'

/** A certified student. She has had drafts of her thesis checked, can take coupons for 二级建造师, and has a package for 工程法规 that ends soon. */
export const LIN = { uid: 1031, userName: 'linxiao', phone: '13800001031' }

/**
 * Its code is also stored as reportCode below, in the capitals that reportCodeIn produces.
 * Otherwise another account's use of the link would not be noticed.
 */
export const LINS_REPORT = 'https://xueji.example/report?vcode=A7K2M9Q4X8B3T6ZD'

const BUILDERS_EXAM = 101

samples('a student', (db) => {
  const { password } = db.select().from(people).where(eq(people.uid, LI.uid)).get()!
  db.insert(people).values({ ...LIN, password, isStudent: true, addTime: daysAgo(100) }).run()
  // The second link has no code and is three days old, far beyond REVIEW_TAKES, so its review is
  // over.
  db.insert(studentApplications).values([
    { uid: LIN.uid, linkAddress: LINS_REPORT, reportCode: 'A7K2M9Q4X8B3T6ZD', addTime: daysAgo(39) },
    { uid: ZHAO.uid, linkAddress: 'https://xueji.example/report', addTime: daysAgo(3) },
  ]).run()
  db.insert(pushedCoupons).values(pushedKinds.map(({ infoType }) => ({ uid: LIN.uid, examId: BUILDERS_EXAM, infoType }))).run()
})

samples('a package near its end', (db) => {
  const cram = findPackage(1012904)!
  // Bought so long ago that 4 days are left: a plan of 30 days would start 26 days ago.
  sampleOrder('XX202600031', packageLine(cram), LIN, db, daysAgo(cram.plan.days - 4))
})

samples('drafts of a thesis', (db) => {
  const own = readFileSync(join(projectFolder, 'samples/thesis.txt'), 'utf8')
  const borrowed = Object.values(studyNotes).map(([paragraph]) => textOf(paragraph))
  const DRAFTS = 7
  for (let draft = 1; draft <= DRAFTS; draft++) {
    // Draft 1 has 6 to come, so it borrows up to six paragraphs and is 19.5 days old. Draft 7
    // borrows none and is 1.5 days old. Drafts 1 to 5 use version 21, the last two version 11.
    const toCome = DRAFTS - draft
    const thesis = { title: `小型工程项目的进度管理研究（第${draft}稿）`, author: '林晓', versionId: toCome > 1 ? 21 : 11 }
    const content = [own, ...borrowed.slice(0, toCome)].join('\n')
    const { orderId } = sampleOrder(`LW20260000${draft}`, checkLine({ ...thesis, content }), LIN, db, daysAgo(3 * toCome + 1.5))
    // The order must exist first, since orderId refers to it.
    db.insert(theses).values({ uid: LIN.uid, orderId, ...examine({ ...thesis, content }) }).run()
  }
})
