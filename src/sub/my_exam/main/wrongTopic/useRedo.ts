import { Exam } from '@/api'
import { TestMode, TestType } from '@/api/attempt'
import type { TestOpening, TestQuery } from '@/features/paper/openTest'
import { useOpenTest } from '@/features/paper/openTest'
import { examRule } from '@/features/practice/examRule'
import { examAuthHelper } from '@/utils/bus/comm/examAuthHelper'
import type { Subject } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import type { Dialog } from '@/utils/comm/core/dialog'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

const SCENE = examAuthHelper.toSceneFrom(TestType.wrongQuestions)

/** The tests that users can start from the page of their wrong questions. */
export function useRedo(subject: () => Subject, isMember: () => boolean) {
  const openTest = useOpenTest()
  const book = () => ({ classId: subject().id, className: subject().name, provinceCode: $cache.getProvince().code })

  function open(paper: TestOpening['paper'], query: Pick<TestQuery, 'type' | 'mode'>, loreId?: number) {
    const { classId, provinceCode } = book()
    return openTest({
      paper,
      last: { lianxiType: TestType.wrongQuestions, tclassId: classId, provinceCode, loreId },
      query: { testType: TestType.wrongQuestions, pageSource: 'my', pClassId: classId, ...query },
    })
  }

  async function offerBank(content: string, dialog: Dialog) {
    const answer = await dialog.ask({ content, confirmText: '购买题库', payTipType: 'tiku' })
    if (answer === 'confirm') await examAuthHelper.toVip(subject().id, { sceneFrom: SCENE })
  }

  /** Starts a test on the wrong questions of a knowledge point or of the whole subject. Without a rule, the service decides how many. */
  function redo(loId?: number) {
    const rule = examRule('ctj', subject().id)
    const { totalNum, testMode = TestMode.exam } = rule.read()
    const wish = { ...book(), questionCount: totalNum ? rule.questionCount(isMember()) : undefined }

    return open(async (dialog) => {
      const { resultCode, resultMsg, model } = await (loId
        ? $req.post(Exam.ERROR_LORE_TO_PAPER, { ...wish, loId })
        : $req.post(Exam.ERROR_TO_PAPER, wish))
      if (resultCode === 'SUCCESS' && model) return model

      if (resultCode === 'PERMISSION_ERROR') await offerBank(resultMsg, dialog)
      else layer.info(resultMsg || '系统繁忙，请稍后再试')
      return null
    }, { type: TestType.wrongQuestions, mode: testMode }, loId)
  }

  /** Starts an intelligent paper by the user's rule, for users without wrong questions. */
  function practise() {
    const rule = examRule('znct', subject().id)
    const { intelligent } = TestType
    const wish = {
      ...book(),
      from: intelligent,
      type: intelligent,
      questionCount: rule.questionCount(isMember()),
      questionType: rule.read().specType,
    }
    return open(dialog => examAuthHelper.createExercisePaper(wish, SCENE, dialog), { type: intelligent, mode: TestMode.answer })
  }

  return { redo, practise }
}
