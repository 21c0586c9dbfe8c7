/*
 * Turns the query parameters of the chat page into its settings and two functions that share them.
 * The site's `aiExam` decides: if it is set, questions go to the exam path and the greeting,
 * format and history are those for an exam, otherwise those of the general chat. `streamAddress`
 * only builds an address, while `fetchRecommended` sends its request itself.
 */
import type { AiQuestion, RecommendedQuestion } from '@/api/ai'
import { AiPath } from '@/api/ai'
import type { Envelope } from '@/api/endpoint'
import { findSite } from '@/api/sites'
import { examFormat, plainFormat } from '@/features/ai/answerStream'
import type { Query } from '@/shell/address'
import { addQuery } from '@/shell/address'
import { httpRequest } from '@/shell/http'

const AI_HOST = import.meta.env.VITE_AI_SEARCH_URL
const REQUEST_HOST = import.meta.env.VITE_REQ_HOST

/** The settings of the chat for a user and a site, which the app passes in the address of the page. */
export function assistantOf({ userId = '0', clientCode = '', token = '', siteId = '0', examId = '0', examName = '' }: Query) {
  // An unknown site leaves both undefined, which gives the general chat.
  const { adCode, aiExam } = findSite(siteId) ?? {}

  /** The returned address contains the user's token. Never log it. */
  function streamAddress({ title, isRepeat, questionId }: AiQuestion) {
    // A numeric `aiExam` replaces the exam of the page: site 34 sends 11300022 even when `examId`
    // is 5, while `historyKey` keeps the 5.
    return addQuery(aiExam ? REQUEST_HOST + AiPath.EXAM_STREAM : AI_HOST + AiPath.PAGE_STREAM, {
      [aiExam ? 'content' : 'title']: title,
      t: Math.random(),
      isRepeat,
      questionId,
      clientCode,
      siteId,
      token,
      examId: typeof aiExam === 'number' ? aiExam : examId,
    })
  }

  async function fetchRecommended(): Promise<RecommendedQuestion[]> {
    const url = addQuery(AI_HOST + AiPath.RECOMMENDED, { code: aiExam && `${adCode}_airecommend${examId}` })
    const reply = (await httpRequest({ url, method: 'GET' })).data as Envelope<RecommendedQuestion[]> | undefined
    // A reply without success or without a model gives an empty list, but a rejected request
    // rejects here too.
    return reply?.resultCode === 'SUCCESS' ? reply.model ?? [] : []
  }

  return {
    isLoggedIn: Number(userId) > 0,
    historyKey: aiExam ? `chatHistory_${userId}_${examId}` : `chatHistory_${userId}`,
    reminderKey: `chatRepeat_${userId}`,
    greeting: aiExam && { title: 'HI，同学！我是AI答疑助手', text: `专注于${examName}考试答疑服务。关于考试问题可以问我哦，祝早日上岸！` },
    shortest: aiExam ? 0 : 6,
    format: aiExam ? examFormat : plainFormat,
    streamAddress,
    fetchRecommended,
  }
}
