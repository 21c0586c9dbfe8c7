/*
 * Checks for three sites which path, field and exam number a question is sent with, and under
 * which key the chat history is kept.
 */
import { expect, it } from 'vitest'
import { assistantOf } from './assistant'

it.each([
  ['1', '/aiapi/submitAiAskForUniApp/', 'title', '5', 'chatHistory_7'],
  ['34', '/exam/aiStudyPlan/getAppExamAiAnswerContent/', 'content', '11300022', 'chatHistory_7_5'],
  ['50', '/exam/aiStudyPlan/getAppExamAiAnswerContent/', 'content', '5', 'chatHistory_7_5'],
])('on site %s sends the question to %s, with all values encoded', (siteId, path, field, examId, historyKey) => {
  // Unencoded, the `&siteId=9` in this token would cut the token short and add a second `siteId`
  // to the address.
  const assistant = assistantOf({ siteId, userId: '7', examId: '5', token: 'a+b&siteId=9' })
  const address = new URL(assistant.streamAddress({ title: '1+1 & 50%#', isRepeat: 0, questionId: 0 }), location.href)
  expect(address.pathname.endsWith(path)).toBe(true)
  expect(Object.fromEntries(address.searchParams)).toMatchObject({ [field]: '1+1 & 50%#', token: 'a+b&siteId=9', siteId, examId })
  expect(assistant.historyKey).toBe(historyKey)
})
