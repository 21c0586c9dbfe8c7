import type { Ref } from 'vue'
import { computed, proxyRefs, ref } from 'vue'
import { TestMode } from '@/api/attempt'
import { brand } from '@/config/brand'
import { practiceBrand } from '@/config/practiceBrand'
import { useChallenge } from '@/features/paper/useChallenge'
import type { Questions } from '@/features/question/useQuestions'
import { usePage } from '@/shell/page'
import { layer } from '@/utils/comm/core/layer'

/** Time in ms for the user to read that answers are missing, before the card opens. */
const NOTICE_TAKES = 1500

/**
 * Handles the end of a set. Most brands only say that this was the last question. One brand praises users who have
 * answered all questions, and offers a test to users who have recited them.
 */
export function useWholeSet(questions: Questions, mode: Ref<TestMode>, showCard: () => void) {
  const { after } = usePage()
  const challenge = useChallenge(questions, mode, brand.offersTestAfterReciting)
  const isPraising = ref(false)
  let hasPraised = false

  const isFinished = computed(() =>
    practiceBrand.praisesWholeSet && mode.value === TestMode.answer && questions.list.every(({ isLocked }) => isLocked))

  /** Shows the praise when the set is finished. Returns true only the first time. */
  function praiseOnce(): boolean {
    if (hasPraised || !isFinished.value) return false

    return hasPraised = isPraising.value = true
  }

  function afterLast() {
    if (!practiceBrand.praisesWholeSet) return layer.info('已经是最后一题了')
    if (mode.value === TestMode.recite) return challenge.offer()

    isPraising.value = isFinished.value
    if (isFinished.value) return

    layer.info('挑战尚未完成，请继续！')
    after(NOTICE_TAKES, showCard)
  }

  return proxyRefs({ challenge, isFinished, isPraising, praiseOnce, afterLast })
}
