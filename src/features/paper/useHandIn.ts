import { proxyRefs, ref } from 'vue'
import { Exam } from '@/api'
import type { TestSubmission } from '@/api/attempt'
import { HANDED_IN } from '@/api/attempt'
import type { Endpoint, Envelope } from '@/api/endpoint'
import { brand } from '@/config/brand'
import { hideLoading, showLoading, showModal } from '@/shell/notice'
import { $cache } from '@/utils/cache/userCache'
import type { Dialog } from '@/utils/comm/core/dialog'
import { globalData } from '@/utils/comm/core/globalData'
import { layer } from '@/utils/comm/core/layer'
import type { Sitting } from './sitting'
import { canContinueLater } from './sitting'
import type { TestProgress } from './submitTest'
import { submitTest } from './submitTest'
import { unsavedTest } from './unsavedTest'
import { currentUser, isUnsent, reportProgress, sendProgress } from './unsentProgress'

/** The sections on the home page of a bank whose figures change after a test. */
const CHANGED_MODULES = 'mryl|xxjh|kdlx|mksj'

/** "left": the user leaves the test, after saving the answers or deciding not to keep them. */
export type Outcome = 'left' | 'handedIn'

const SAVE_OR_HAND_IN = { content: '确定要结束此次练习吗？', confirmText: '下次继续', cancelText: '交卷退出', isShowClose: true }
const HAND_IN_OR_QUIT = {
  content: '直接退出将不会保留刷题记录，建议选择交卷退出',
  confirmText: '交卷退出',
  cancelText: '直接退出',
  isShowClose: true,
}

/** Whether unanswered questions go into the wrong-question book, for a test that lets the user choose. */
export function errorFlagOf(isOffered: boolean): Pick<TestSubmission, 'errorFlag'> {
  if (!brand.asksForErrorSet) return { errorFlag: 0 }
  return isOffered ? { errorFlag: $cache.getStorageSync<0 | 1>('Exam.EXAM_NO_DONE_ERROR_SET') } : {}
}

/** Tells the user that the attempt was handed in earlier, on another phone or on this one, where the reply was lost. */
export const sayHandedIn = ({ resultMsg }: Envelope) => showModal({ title: '温馨提示', content: resultMsg, showCancel: false })

/** Hands in or saves an attempt, with one request at a time and none after a success. After a refusal, the user can go on. */
export function useHandIn(sitting: Sitting, progress: () => TestProgress) {
  const state = ref<'open' | 'sending' | Outcome>('open')
  /** True after a failed hand-in: any test can then be saved. False after a refused save: the user can then only hand in or quit. */
  const canSave = ref<boolean>()

  const isOwnerHere = () => currentUser() === unsavedTest.owner()

  /** Keeps the answers on the phone until they can be sent, and tells the user when this will be. */
  function saveLater(message: string) {
    void reportProgress(progress(), unsavedTest.owner())
    layer.info(message)
  }

  /** Returns how the attempt has ended, or undefined if it is still open. */
  async function send(endpoint: Endpoint<TestSubmission>, title: string, goal: Outcome): Promise<Outcome | undefined> {
    if (state.value !== 'open') return undefined

    state.value = 'sending'
    showLoading({ title, mask: true })
    if (isUnsent(progress().testId)) await sendProgress() // otherwise the waiting answers, which are older, would replace these later
    const reply = await submitTest(endpoint, progress())
    hideLoading()

    const { resultCode, resultMsg } = reply
    const isLate = resultCode === HANDED_IN
    if (isLate) {
      await sayHandedIn(reply)
    } else if (resultCode === 'fails' && goal === 'left') {
      saveLater('网络不佳，答题记录将稍后自动同步')
    } else if (resultCode !== 'SUCCESS') {
      state.value = 'open'
      layer.info(isOwnerHere() ? resultMsg || '系统繁忙，请稍后再试' : '请登录答题时的账号后再试')
      if (goal === 'handedIn') canSave.value ??= true
      else if (resultCode !== 'NOT_LOGIN') canSave.value = false
      return undefined
    }

    globalData.refreshModule = CHANGED_MODULES
    return state.value = isLate ? 'handedIn' : goal
  }

  const handIn = () => send(Exam.FINISH, '交卷中', 'handedIn')

  /** Asks a user who wants to leave whether to hand in the test or to save it. Some tests can't be saved, only given up. */
  async function leave(ask: Dialog['ask']): Promise<Outcome | undefined> {
    if (canSave.value ?? canContinueLater(sitting)) {
      const answer = await ask(SAVE_OR_HAND_IN)
      if (answer === 'cancel') return handIn()
      if (answer === 'close') return undefined
      if (isOwnerHere()) return send(Exam.FINISHI_TEMP, '保存中', 'left')

      saveLater('答题记录将在登录原账号后自动同步')
      return 'left'
    }
    const answer = await ask(HAND_IN_OR_QUIT)
    if (answer === 'confirm') return handIn()
    return answer === 'cancel' ? 'left' : undefined
  }

  return proxyRefs({ state, handIn, leave })
}
