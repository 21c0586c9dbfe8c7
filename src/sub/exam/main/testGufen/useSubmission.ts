import { proxyRefs, ref } from 'vue'
import { Exam } from '@/api'
import type { Envelope } from '@/api/endpoint'
import { useDialog } from '@/composables/useDialog'
import { isUnanswered } from '@/composables/useRecord'
import type { Questions } from '@/features/question/useQuestions'
import { hideLoading, showLoading } from '@/shell/notice'
import { usePage } from '@/shell/page'
import { layer } from '@/utils/comm/core/layer'
import { $req, whileLoading } from '@/utils/comm/core/request'
import type { Scores } from './scores'

const RETRY_OR_QUIT = { content: '估分尚未提交，已确认的分值会保留在本机', confirmText: '提交估分', cancelText: '直接退出', isShowClose: true }

/** Sends the scores once. Leaving the page also sends them, unless this has just failed or no score has changed. */
export function useSubmission(testId: number, questions: Questions, scores: Scores, renewScores: () => Promise<Envelope>) {
  const dialog = useDialog()
  const page = usePage()
  const state = ref<'open' | 'sending' | 'sent'>('open')
  const isCardOpen = ref(false)
  let hasFailed = false

  function fail(resultMsg: string) {
    hasFailed = true
    state.value = 'open'
    layer.info(resultMsg || '系统错误，请重试！')
  }

  async function send() {
    state.value = 'sending'
    showLoading({ title: '提交中', mask: true })
    const { resultCode, resultMsg } = await $req.post(Exam.FINISH_GUFEN, { testId, itemList: scores.itemListOf(questions.list) })
    hideLoading()

    if (resultCode !== 'SUCCESS') return fail(resultMsg)

    state.value = 'sent'
    scores.forget()
    isCardOpen.value = false
  }

  async function finish() {
    if (state.value !== 'open') return

    state.value = 'sending'
    const reply = await whileLoading(renewScores()) // another phone may have scored questions meanwhile
    if (isUnanswered(reply)) return fail(reply.resultMsg)

    state.value = 'open'
    const unscored = questions.list.filter(question => !scores.isScored(question)).length
    const content = `还有${unscored}道题尚未估分，若不估分则该题判为0分，是否确定提交？`
    const wish = unscored ? await dialog.ask({ content, isShowClose: true }) : 'confirm'
    if (wish === 'cancel') isCardOpen.value = true
    if (wish === 'confirm') await send()
  }

  async function back() {
    if (state.value === 'open' && scores.isSent(questions.list)) return page.leave()
    if (!hasFailed || state.value !== 'open') return finish()

    const wish = await dialog.ask(RETRY_OR_QUIT)
    if (wish === 'confirm') await finish()
    if (wish === 'cancel') page.leave()
  }

  return proxyRefs({ state, isCardOpen, finish, back })
}
