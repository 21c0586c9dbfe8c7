import { shallowReactive } from 'vue'
import { Ask, Common } from '@/api'
import type { AskAnswer, QuestionKey, SearchHit } from '@/api/ask'
import type { UserQuestion } from '@/api/ownBank'
import type { Stem } from '@/api/question'
import { isJudgement } from '@/api/question'
import { useDialog } from '@/composables/useDialog'
import { askCardDialog } from '@/features/purchase/askCardDialog'
import { ownQuestion, readJson } from '@/features/question/questionView'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { htmlToText } from '@/utils/comm/core/htmlToText'
import { layer } from '@/utils/comm/core/layer'
import { setClipboard } from '@/utils/comm/core/phoneTasks'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'

/** An unlocked answer, as HTML. */
export interface Answer {
  text: string
  /** The explanation. */
  analysis: string
}

/** A question from the search, with everything that the user has done with it. */
export interface FoundQuestion extends Pick<SearchHit, 'id' | 'title' | 'stem' | 'isAnswer' | 'classIds'> {
  /** The fields with which its answer is requested. */
  key: QuestionKey
  /** Sent when the user collects the question. A search result has the id of its site here, an opened question its id on that site. */
  resId: number | string
  answer?: Answer
  /** "reply": the answer was requested. "card": it will be requested when the user returns from buying a search card. */
  awaits?: 'reply' | 'card'
  isCollected: boolean
  /** Whether the question is from the user's own bank. */
  isOwn?: boolean
}

export type AnswerReply =
  | { kind: 'answered', answer: Answer, isCollected: boolean }
  | { kind: 'noSearchesLeft' }
  | { kind: 'frozen', message: string }
  | { kind: 'failed', message: string }

/** The site id that is stored when a question without a site is collected. */
const DEFAULT_SITE = 3

export const asFound = (hit: SearchHit): FoundQuestion => shallowReactive({
  ...hit,
  key: { centerAskId: hit.id },
  resId: hit.siteIds?.[0] ?? DEFAULT_SITE,
  isCollected: false,
})

/** A question of the user's own bank already contains its answer. */
export function asOwn(row: UserQuestion): FoundQuestion {
  const { id, title, isAnswer } = row
  const { type, answers, analysis } = ownQuestion(row)
  const stem = readJson<Stem>(row.content) ?? {}
  const verdict = isJudgement(type) && stem.option?.[answers[0]]
  const answer = { text: verdict || answers.join(','), analysis: analysis ?? '' }
  return { id, title, isAnswer, stem: { ...stem, content: stem.content || title }, answer, key: {}, resId: '', isCollected: false, isOwn: true }
}

const NO_ANSWER: Answer = { text: '暂无答案', analysis: '' }

/** An empty list means that there is no answer, even if the reply has a text. */
function readAnswer({ type, answer = {}, analy }: Partial<AskAnswer> = {}): Answer {
  const { strAnswerList = [], strAnswerDescr } = answer
  const text = strAnswerList.length > 0 && (isJudgement(type) ? strAnswerDescr : strAnswerList.join(','))
  return text ? { text, analysis: analy ?? '' } : NO_ANSWER
}

/** Unlocks an answer, which costs the user one search. */
export async function askForAnswer(key: QuestionKey): Promise<AnswerReply> {
  const { resultCode, resultMsg, model, extraInfoMap } = await $req.post(Ask.ANSWER, key)
  switch (String(resultCode)) { // 401 comes as a number or as a text
    case 'SUCCESS':
      return { kind: 'answered', answer: readAnswer(model?.[0]), isCollected: extraInfoMap?.isCollect === 'true' }
    case '401': return { kind: 'noSearchesLeft' }
    case 'FROZEN_ERROR': return { kind: 'frozen', message: resultMsg }
    default: return { kind: 'failed', message: resultMsg }
  }
}

/**
 * Unlocks the answer of a question. If the user has no searches left, the answer is requested again when they return from
 * buying a search card.
 */
export function useAnswer(shown: () => FoundQuestion | undefined) {
  const dialog = useDialog()

  async function offerCard(question: FoundQuestion) {
    if (await askCardDialog(dialog, { centerAskId: question.id })) question.awaits = 'card'
  }

  async function offerService(message: string) {
    const answer = await dialog.ask({ content: message, confirmText: '联系客服' })
    if (answer === 'confirm') route.toUrl('KEFU')
  }

  /** `isQuiet`: the user has not tapped a button, so no message says that there are no searches left. */
  async function unlock({ isQuiet = false } = {}) {
    const question = shown()
    if (!question || question.awaits === 'reply') return

    question.awaits = 'reply'
    const reply = await askForAnswer(question.key)
    question.awaits = undefined
    switch (reply.kind) {
      case 'answered':
        question.answer = reply.answer
        question.isCollected = reply.isCollected
        if (reply.answer === NO_ANSWER && !isQuiet) layer.info('暂无最佳答案')
        break
      case 'frozen':
        void offerService(reply.message)
        break
      case 'noSearchesLeft':
        if (!isQuiet) void offerCard(question)
        break
      case 'failed':
        if (!isQuiet) layer.info(reply.message)
    }
  }

  onShow(() => {
    const question = shown()
    if (question?.awaits !== 'card') return

    question.awaits = undefined
    if ($cache.isLoginSync()) void unlock({ isQuiet: true })
  })

  return { unlock }
}

export async function collect(question: FoundQuestion) {
  if (question.isCollected) return layer.info('您已收藏')

  const { id: questionId, resId, title: resName } = question
  const { resultCode, resultMsg } = await $req.post(Common.ADD, { questionId, resId, resName, type: '1' })
  if (resultCode === 'SUCCESS') question.isCollected = true
  else layer.info(resultMsg)
}

export async function copyAnswer({ text, analysis }: Answer) {
  const txt = [text, analysis].map(htmlToText).filter(Boolean).join('\n')
  if (txt) await setClipboard({ txt })
  else layer.info('无可复制的答案')
}
