import { computed, proxyRefs, shallowRef, watch } from 'vue'
import { Exam } from '@/api'
import type { PaperSheet } from '@/api/attempt'
import { MODE_CODES, PaperSource, TestMode } from '@/api/attempt'
import { useClock, USUAL_MINUTES } from '@/features/paper/useClock'
import { errorFlagOf, useHandIn } from '@/features/paper/useHandIn'
import { answerListOf, questionsOf, resumePlace } from '@/features/question/sheet'
import { useOpening } from '@/features/question/useOpening'
import { paperBodies, useQuestions } from '@/features/question/useQuestions'
import { usePage } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

/** One paper against the clock, which hands it in when the time is up. Who leaves before has saved nothing. */
export function useRoomExam() {
  const { query } = usePage()
  const sheet = shallowRef<PaperSheet>()
  const testId = computed(() => sheet.value?.recid ?? 0)
  const questions = useQuestions({ fetchBodies: paperBodies(() => testId.value), afterLast: () => layer.info('已经是最后一题') })
  const clock = useClock(handIn)
  const writes = useHandIn(() => ({
    testId: testId.value,
    realTime: clock.used,
    answerList: answerListOf(questions.list),
    ...errorFlagOf(false),
  }))

  function ask() {
    const provinceCode = $cache.getProvince().code
    return $req.post(Exam.SIMPLE_CONTENT, {
      paperId: Number(query.paperId) || 0,
      type: PaperSource.stored,
      mode: MODE_CODES[TestMode.exam],
      isTest: 1,
      provinceCode,
      newProvinceCode: query.newProvinceCode || provinceCode,
      tclassId: $cache.getExamClass()?.tid,
    })
  }

  const opening = useOpening(ask, async (model) => {
    const list = questionsOf(model)
    sheet.value = model
    await questions.open(list, resumePlace(list))
    return list.length > 0
  })

  async function handIn() {
    if (await writes.handIn()) clock.stop()
  }

  const minutes = computed(() => sheet.value?.testTime || USUAL_MINUTES)

  watch(() => opening.state === 'success', () => clock.start(minutes.value), { once: true })

  return proxyRefs({
    testId,
    questions,
    opening,
    minutes,
    minutesLeft: computed(() => Math.floor(minutes.value - clock.used / 60)),
    /** The numbers of the questions without an answer. */
    unanswered: computed(() => questions.list.filter(({ hasAnswer }) => !hasAnswer).map(({ index }) => index + 1)),
    isHandedIn: computed(() => writes.state === 'handedIn'),
    handIn,
  })
}

export type RoomExam = ReturnType<typeof useRoomExam>
