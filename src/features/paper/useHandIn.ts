import { proxyRefs, ref } from 'vue'
import { Exam } from '@/api'
import type { TestSubmission } from '@/api/attempt'
import { HANDED_IN } from '@/api/attempt'
import type { Endpoint } from '@/api/endpoint'
import { brand } from '@/config/brand'
import { hideLoading, showLoading, showModal } from '@/shell/notice'
import { $cache } from '@/utils/cache/userCache'
import type { Dialog } from '@/utils/comm/core/dialog'
import { globalData } from '@/utils/comm/core/globalData'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { unsavedTest } from './unsavedTest'
import { reportProgress } from './unsentProgress'

/** The modules of the bank home whose figures a test changes. */
const CHANGED_MODULES = 'mryl|xxjh|kdlx|mksj'

export type Outcome = 'saved' | 'handedIn'

const SAVE_OR_HAND_IN = { content: '确定要结束此次练习吗？', confirmText: '下次继续', cancelText: '交卷退出', isShowClose: true }

/** Whether unanswered questions go into the wrong-question book, for a test that lets the user choose. */
export function errorFlagOf(isOffered: boolean): Pick<TestSubmission, 'errorFlag'> {
  if (!brand.asksForErrorSet) return { errorFlag: 0 }
  return isOffered ? { errorFlag: $cache.getStorageSync<0 | 1>('Exam.EXAM_NO_DONE_ERROR_SET') } : {}
}

/** The two writes of an attempt. One at a time, and none after one has succeeded. A failed hand-in says why and changes nothing. */
export function useHandIn(submission: () => TestSubmission, lateSubmission: () => TestSubmission) {
  const state = ref<'open' | 'sending' | Outcome>('open')
  const hasFailed = ref(false)

  /** Answers what has become of the attempt, and nothing while it stays open. */
  async function send(endpoint: Endpoint<TestSubmission>, title: string, goal: Outcome): Promise<Outcome | undefined> {
    if (state.value !== 'open') return undefined

    state.value = 'sending'
    showLoading({ title, mask: true })
    const { resultCode, resultMsg } = await $req.post(endpoint, submission())
    hideLoading()

    if (resultCode !== 'SUCCESS' && resultCode !== HANDED_IN) {
      state.value = 'open'
      hasFailed.value = true
      layer.info(resultMsg || '系统繁忙，请稍后再试')
      return undefined
    }

    // an earlier hand-in has arrived, and only its reply was lost
    const isLate = resultCode === HANDED_IN
    if (isLate) await showModal({ title: '温馨提示', content: resultMsg, showCancel: false })

    globalData.refreshModule = CHANGED_MODULES
    state.value = isLate ? 'handedIn' : goal
    return state.value
  }

  /** Nobody has to wait for the network with this: the phone goes on trying. Only who must log in first stays. */
  async function saveForLater(): Promise<Outcome | undefined> {
    const outcome = await send(Exam.FINISHI_TEMP, '保存中', 'saved')
    if (outcome || state.value !== 'open' || !$cache.isLoginSync()) return outcome

    void reportProgress(lateSubmission(), unsavedTest.read()?.userId)
    layer.info('网络不佳，答题记录将稍后自动同步')
    return state.value = 'saved'
  }

  const handIn = () => send(Exam.FINISH, '交卷中', 'handedIn')

  /** Who wants to leave chooses. */
  async function saveOrHandIn(ask: Dialog['ask']) {
    const answer = await ask(SAVE_OR_HAND_IN)
    if (answer === 'cancel') return handIn()
    return answer === 'confirm' ? saveForLater() : undefined
  }

  return proxyRefs({ state, hasFailed, handIn, saveOrHandIn })
}
