/*
 * Brings the ways out of a test together: the clock, the card, the last question and the back key.
 * Each hand-in is offered in a dialog, written by `writes`, and passed as an outcome to `settle`.
 * An outcome ends the attempt and leads to the report, the self-assessment or out of the page;
 * without one the test goes on. `writes.state` guards these ways, so that a second one cannot
 * start during a write.
 */
import type { Ref } from 'vue'
import { computed, proxyRefs, ref } from 'vue'
import { TestMode } from '@/api/attempt'
import { QuestionType, traitsOf } from '@/api/question'
import { onLeavingKey } from '@/composables/onBackKey'
import { useDialog } from '@/composables/useDialog'
import { Pages } from '@/config/pages'
import { useClock } from '@/features/paper/useClock'
import type { Outcome } from '@/features/paper/useHandIn'
import { errorFlagOf, useHandIn } from '@/features/paper/useHandIn'
import { isSelfAssessed } from '@/features/question/sheet'
import { addQuery } from '@/shell/address'
import { onShow, usePage } from '@/shell/page'
import type { DialogQuestion } from '@/utils/comm/core/dialog'
import { route } from '@/utils/comm/core/route'
import type { Sitting } from '@/features/paper/sitting'
import type { Attempt } from '@/features/paper/useAttempt'

const ON_CARD = { content: '确认要交卷吗?', confirmText: '确认交卷', cancelText: '继续做题' }
const AT_LAST = { content: '已经是最后一题，是否要提交试卷', confirmText: '立即交卷', cancelText: '继续做题' }
const TIME_UP = { content: '考试时间已到，是否确定交卷？', confirmText: '交卷并查看答案' }

/** The clock of a test, and all ways to end the test: hand it in, save it for later, or give it up. */
export function useEnding(sitting: Sitting, attempt: Attempt, mode: Ref<TestMode>) {
  const { isOwn, offersErrorSet, testTitle } = sitting
  const dialog = useDialog()
  const page = usePage()
  const clock = useClock(() => offerHandIn(TIME_UP))
  const isCardOpen = ref(false)
  const isShowAssess = ref(false)
  // The step that `end` puts off while another page or app is in front; `onShow` runs it.
  let wayOut: (() => void) | undefined

  // Passed as a function, so that the answers are read when they are written, not when the page is
  // set up.
  const writes = useHandIn(sitting, () => ({ ...attempt.submission(), ...errorFlagOf(offersErrorSet), work: attempt.work }))

  /** The kinds of questions in this paper that users score themselves after the hand-in. */
  const assessedKinds = computed(() => Object.values(QuestionType)
    .filter(type => attempt.questions.list.some(question => question.type === type && isSelfAssessed(question)))
    .map(type => traitsOf(type).name))

  // Hand-in and leaving both ask through this, so their dialogs carry the same error set flag.
  const ask = (question: DialogQuestion) => dialog.ask({ ...question, isNeedErrorSetTip: offersErrorSet })

  const toReport = (testId = attempt.testId) => route.toRoute(addQuery(Pages.REPORT, { testId, tikuType: Number(isOwn) }), 1)
  const toEstimation = () => route.toRoute(addQuery(Pages.ESTIMATION, { testTitle, testId: attempt.testId }), 1)

  /** Ends the test. If the app is hidden when the reply arrives, `next` runs when the user is back. */
  function end(next: () => void) {
    // The attempt and the clock end before `next` leads away, so that the time cannot run out on a
    // finished test.
    attempt.end()
    clock.stop()
    isCardOpen.value = false
    if (page.isTop()) next()
    else wayOut = next
  }

  // Self-scored questions have no final score yet, so the assessment opens on this page before any
  // report.
  function showResult() {
    if (assessedKinds.value.length) isShowAssess.value = true
    else toReport()
  }

  // Without an outcome nothing is closed, and the user can go on or try again.
  function settle(outcome?: Outcome) {
    if (outcome) end(outcome === 'left' ? page.leave : showResult)
  }

  async function offerHandIn(question: DialogQuestion) {
    // If the time runs out during a hand-in from the card, the state is not open, so this gives
    // "close" without a second dialog.
    const answer = writes.state === 'open' ? await ask(question) : 'close'
    if (answer === 'confirm') settle(await writes.handIn())
    return answer
  }

  // Only a cancel, the button for going on with the questions, closes the card here. After a
  // successful hand-in, `end` has closed it.
  async function handInFromCard() {
    if (await offerHandIn(ON_CARD) === 'cancel') isCardOpen.value = false
  }

  async function back() {
    if (writes.state !== 'open') return
    // Until the test has opened there are no answers to save, so the page closes without a
    // question.
    if (attempt.opening.state !== 'success') return page.leave()
    // Reciting without new answers leaves nothing to write, so the test ends without a dialog.
    if (mode.value === TestMode.recite && !attempt.hasNewAnswers()) return end(page.leave)
    settle(await writes.leave(ask))
  }

  onShow(() => wayOut?.())
  onLeavingKey(() => attempt.opening.state === 'success', back)

  // Only the card needs the user's reply, so it is dropped here.
  const afterLast = () => void offerHandIn(AT_LAST)

  return proxyRefs({ clock, isCardOpen, isShowAssess, assessedKinds, afterLast, handInFromCard, back, toReport, toEstimation })
}
