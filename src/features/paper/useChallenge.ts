import type { Ref } from 'vue'
import { computed, proxyRefs, ref, watch } from 'vue'
import { TestMode } from '@/api/attempt'
import type { Questions } from '@/features/question/useQuestions'
import { usePage } from '@/shell/page'
import { layer } from '@/utils/comm/core/layer'

/** Time in ms for reading the last answer, before the dialog opens. */
const READING_TAKES = 3000

/** After the last question in recite mode, offers the user to answer all questions. Does nothing unless `applies` is true. */
export function useChallenge(questions: Questions, mode: Ref<TestMode>, applies: boolean) {
  const { after } = usePage()
  const isOpen = ref(false)
  const isDue = computed(() => applies && mode.value === TestMode.recite && questions.isLast)
  let cancel = () => {}

  function offer() {
    cancel()
    isOpen.value = isDue.value
  }

  function accept() {
    mode.value = TestMode.answer
    void questions.goTo(0)
    layer.info('已切换为答题模式，请开始作答')
  }

  watch(isDue, () => {
    cancel()
    if (isDue.value) cancel = after(READING_TAKES, offer)
  })

  return proxyRefs({ isOpen, offer, accept })
}
