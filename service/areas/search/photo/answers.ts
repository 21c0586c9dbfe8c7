import { and, eq, gt } from 'drizzle-orm'
import { Ask } from '@/api'
import type { Call } from '../../../http/answer'
import { answerSlowly, refuse } from '../../../http/answer'
import { DAY } from '../../../time'
import { checkSearches, searchCosts, spendSearches } from '../../purchase/searchCounts'
import { searchCounts } from '../../purchase/tables'
import { middleText, questionsOf } from './layout'
import { readLines } from './recogniser'

/** The recogniser works only for somebody who can pay for what follows, and only on what was sent to this service. */
async function linesOf(picture: { imageUrl: string } | { base64Code: string }, cost: number, { user, db, uploads, place }: Call) {
  checkSearches(cost, user, db)
  const file = 'imageUrl' in picture ? uploads.read(picture.imageUrl) : Buffer.from(picture.base64Code, 'base64')
  return await readLines(file, place) ?? refuse('OCR_ERROR', '图片未识别')
}

/**
 * The text is what is paid for, whatever its reader does with it. None costs nothing, and the same again within a day,
 * such as after a lost reply, is not paid for twice.
 */
function payFor(remark: string, cost: number, searchKeywords: string, { user, db }: Call) {
  if (!searchKeywords) return

  const paid = db.select().from(searchCounts).where(and(
    eq(searchCounts.uid, user.uid),
    eq(searchCounts.remark, remark),
    eq(searchCounts.searchKeywords, searchKeywords),
    gt(searchCounts.addTime, Date.now() - DAY),
  )).get()
  if (!paid) spendSearches(cost, { remark, searchKeywords }, user, db)
}

answerSlowly(Ask.GENERALOCR, async (picture, call) => {
  const keyword = middleText(await linesOf(picture, searchCosts.photo, call))
  call.transaction(() => payFor('拍照搜题', searchCosts.photo, keyword, call))
  return { keyword }
})

answerSlowly(Ask.REC_PAGER, async (picture, call) => {
  const questions = questionsOf(await linesOf(picture, searchCosts.page, call))
  call.transaction(() => payFor('整页搜题', searchCosts.page, questions.map(({ text }) => text).join(' '), call))
  return [{ subject_list: questions.map(({ text, boxes }) => ({ text, content_list_info: boxes.map(pos => ({ pos })) })) }]
})
