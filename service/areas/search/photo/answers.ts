import { Ask } from '@/api'
import type { Call } from '../../../http/answer'
import { answerSlowly, refuse } from '../../../http/answer'
import { checkSearches, searchCosts, spendSearches } from '../../purchase/searchCounts'
import { questionsOf, wholeText } from './layout'
import { readLines } from './recogniser'

/** The recogniser works only for somebody who can pay for what follows, and only on what was sent to this service. */
async function linesOf(picture: { imageUrl: string } | { base64Code: string }, cost: number, { user, db, uploads }: Call) {
  checkSearches(cost, user, db)
  const file = 'imageUrl' in picture ? uploads.read(picture.imageUrl) : Buffer.from(picture.base64Code, 'base64')
  return await readLines(file) ?? refuse('OCR_ERROR', '图片未识别')
}

/** It is paid for with the search for its text. */
answerSlowly(Ask.GENERALOCR, async (picture, call) => ({ keyword: wholeText(await linesOf(picture, searchCosts.photo, call)) }))

/** A page without text costs nothing. */
answerSlowly(Ask.REC_PAGER, async (picture, call) => {
  const questions = questionsOf(await linesOf(picture, searchCosts.page, call))
  if (questions.length) {
    const purpose = { remark: '整页搜题', searchKeywords: questions[0].text }
    call.transaction(() => spendSearches(searchCosts.page, purpose, call.user, call.db))
  }
  return [{ subject_list: questions.map(({ text, boxes }) => ({ text, content_list_info: boxes.map(pos => ({ pos })) })) }]
})
