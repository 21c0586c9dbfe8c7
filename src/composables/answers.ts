/*
 * Gets answers to the questions of a search, and lets the user collect and copy them. A hit
 * becomes a reactive question through `asFound`; `unlock` then asks the service and writes the
 * reply into that same object, which updates the screen. `askForAnswer` turns the service's codes
 * into an `AnswerReply` and touches no interface, so the choice of dialog or message stays in
 * `useAnswers`.
 */
import { shallowReactive } from 'vue'
import { Ask, Common } from '@/api'
import type { AskAnswer, SearchHit } from '@/api/ask'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { pub } from '@/utils/comm/core/pub'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import { askCardDialog } from './askCardDialog'
import { useDialog } from './useDialog'
import { useSearchGate } from './useSearchGate'

/** An unlocked answer, as HTML. */
export interface Answer {
  text: string
  /** The explanation. */
  analysis: string
}

/** A hit with what its user has got out of it. */
export interface FoundQuestion extends SearchHit {
  answer?: Answer
  isCollected: boolean
}

/**
 * `kind` decides which other fields exist, so a caller has to check it before reading `answer` or
 * `message`.
 */
export type AnswerReply =
  | { kind: 'answered', answer: Answer, isCollected: boolean }
  | { kind: 'noSearchesLeft' }
  | { kind: 'frozen', message: string }
  | { kind: 'failed', message: string }

/** For favourites of questions without a site. */
const DEFAULT_SITE = 3

/**
 * Shallow is enough because `unlock` replaces `answer` as a whole. A change inside an existing
 * answer would not update the screen.
 */
export const asFound = (hit: SearchHit): FoundQuestion => shallowReactive({ ...hit, isCollected: false })

/** An empty list means that there is no answer, even beside a text. */
function readAnswer({ type, answer = {}, analy }: Partial<AskAnswer> = {}): Answer {
  const { strAnswerList = [], strAnswerDescr } = answer
  // Type 2 shows its description, the others their joined list: ['A', 'C'] becomes "A,C". An empty
  // list gives false and an empty description is falsy too, so both end in the placeholder below,
  // which also drops the explanation.
  const text = strAnswerList.length > 0 && (type === 2 ? strAnswerDescr : strAnswerList.join(','))
  return text ? { text, analysis: analy ?? '' } : { text: '暂无答案', analysis: '' }
}

/** Costs the user one search. */
export async function askForAnswer(centerAskId: number): Promise<AnswerReply> {
  const { resultCode, resultMsg, model, extraInfoMap } = await $req.post(Ask.ANSWER, { centerAskId })
  switch (String(resultCode)) { // 401 comes as a number or as a text
    case 'SUCCESS':
      // An empty or absent `model` still counts as answered, with the placeholder as its text.
      // `isCollect` is compared as text, so a boolean true would not count.
      return { kind: 'answered', answer: readAnswer(model?.[0]), isCollected: extraInfoMap?.isCollect === 'true' }
    case '401': return { kind: 'noSearchesLeft' }
    case 'FROZEN_ERROR': return { kind: 'frozen', message: resultMsg }
    // Codes that are not listed, and a reply without a code, end here with whatever message the
    // service sent.
    default: return { kind: 'failed', message: resultMsg }
  }
}

/** What a user does with the questions of a search. */
export function useAnswers() {
  const dialog = useDialog()
  const gate = useSearchGate()

  async function offerService(message: string) {
    const answer = await dialog.ask({ content: message, confirmText: '联系客服', cancelText: '取消' })
    if (answer === 'confirm') route.toUrl('KEFU')
  }

  async function unlock(question: FoundQuestion) {
    // The order matters: login first, then the gate, and only then the request that costs a
    // search. A user who stops at either step pays nothing.
    if (!$cache.isLoginSync(true) || !await gate.showAskTip('ASK')) return

    const reply = await askForAnswer(question.id)
    switch (reply.kind) {
      case 'answered':
        question.answer = reply.answer
        question.isCollected = reply.isCollected
        break
      case 'noSearchesLeft':
        // Not awaited, so `unlock` ends while the dialog is still open. The question stays without
        // an answer and can be unlocked again.
        void askCardDialog(dialog, { centerAskId: question.id })
        break
      case 'frozen':
        void offerService(reply.message)
        break
      case 'failed':
        layer.info(reply.message)
    }
  }

  async function collect(question: FoundQuestion) {
    if (question.isCollected) return layer.info('您已收藏')

    const { id: questionId, siteIds, title: resName } = question
    // An absent or empty `siteIds` gives site 3. `isCollected` changes only after SUCCESS, so a
    // failed attempt can be repeated.
    const { resultCode, resultMsg } = await $req.post(Common.ADD, {
      questionId,
      resId: siteIds?.[0] ?? DEFAULT_SITE,
      resName,
      type: '1',
    })
    if (resultCode === 'SUCCESS') question.isCollected = true
    else layer.info(resultMsg)
  }

  // Text and explanation are joined without a separator before the HTML is replaced.
  const copy = ({ text, analysis }: Answer) => pub.setClipboard({ txt: pub.replaceHtml(text + analysis) })

  return { unlock, collect, copy }
}
