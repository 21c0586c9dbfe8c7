/*
 * Checks how replies to an answer request become an `AnswerReply`, with `$req.post` replaced by a
 * prepared reply. The first table varies the model of a successful reply, the second the result
 * code of a refusal.
 */
import { expect, it, vi } from 'vitest'
import type { AskAnswer } from '@/api/ask'
import type { Envelope } from '@/api/endpoint'
import { $req } from '@/utils/comm/core/request'
import type { AnswerReply } from './answers'
import { askForAnswer } from './answers'

const NONE = { text: '暂无答案', analysis: '' }

const serverAnswers = (reply: Partial<Envelope>) =>
  vi.spyOn($req, 'post').mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', ...reply })

// Judgements take their text from `strAnswerDescr`, other types join the list. Without a text the
// explanation is dropped too, which is why the fourth case expects an empty `analysis`.
it.each<[string, AskAnswer[], object]>([
  ['reads letters', [{ type: 1, answer: { strAnswerList: ['A', 'C'] }, analy: '<p>见教材</p>' }], { text: 'A,C', analysis: '<p>见教材</p>' }],
  ['reads the text of a judgement', [{ type: 2, answer: { strAnswerList: ['Y'], strAnswerDescr: '正确' } }], { text: '正确', analysis: '' }],
  ['finds no answer in a text without its list', [{ type: 2, answer: { strAnswerList: [], strAnswerDescr: '正确' } }], NONE],
  ['finds no answer in an empty text', [{ type: 2, answer: { strAnswerList: ['Y'], strAnswerDescr: '' }, analy: '见教材' }], NONE],
  ['finds no answer in an empty record', [{ type: 1 }], NONE],
  ['finds no answer in an empty reply', [], NONE],
])('%s', async (_, model, answer) => {
  // The flag arrives as the text 'true', not as a boolean.
  serverAnswers({ model, extraInfoMap: { isCollect: 'true' } })
  expect(await askForAnswer({ centerAskId: 7 })).toEqual({ kind: 'answered', answer, isCollected: true })
})

// The code is turned into a string before it is compared, so both forms of 401 match.
it.each<[string | number, AnswerReply]>([
  [401, { kind: 'noSearchesLeft' }],
  ['401', { kind: 'noSearchesLeft' }],
  ['FROZEN_ERROR', { kind: 'frozen', message: '账号异常' }],
  ['fails', { kind: 'failed', message: '账号异常' }],
])('recognises the refusal %o', async (resultCode, reply) => {
  serverAnswers({ resultCode, resultMsg: '账号异常' })
  expect(await askForAnswer({ centerAskId: 7 })).toEqual(reply)
})
