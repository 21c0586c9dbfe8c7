import type { Ref } from 'vue'
import { computed, proxyRefs, ref } from 'vue'
import { TestMode } from '@/api/attempt'
import { brand } from '@/config/brand'
import { practiceBrand } from '@/config/practiceBrand'
import { useChallenge } from '@/features/paper/useChallenge'
import type { Questions } from '@/features/question/useQuestions'
import { usePage } from '@/shell/page'
import { layer } from '@/utils/comm/core/layer'

/** So long the user reads that something is missing before the card shows what. */
const NOTICE_TAKES = 1500

/** The end of a set. Most brands only say that it has come; one praises who has answered all, and challenges who has recited. */
export function useWholeSet(questions: Questions, mode: Ref<TestMode>, showCard: () => void) {
  const { after } = usePage()
  const challenge = useChallenge(questions, mode, brand.offersTestAfterReciting)
  const isPraising = ref(false)
  let hasPraised = false

  const isFinished = computed(() =>
    practiceBrand.praisesWholeSet && mode.value === TestMode.answer && questions.list.every(({ isLocked }) => isLocked))

  /** True for the answer that finishes the set. */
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
