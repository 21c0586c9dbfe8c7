import { ref } from 'vue'
import { Exam } from '@/api'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

/** The number of right answers that remove a question from the wrong-question book. The service stores it for each user. */
export function useRemovalRule() {
  /** Missing until the service has answered or the user has chosen. */
  const chosen = ref<number>()
  let kept: number | undefined

  /** If the user chooses a number during the request, this choice stays. */
  async function load() {
    chosen.value = kept = undefined
    const { resultCode, model } = await $req.post(Exam.ERROR_CONFIG, {})
    if (resultCode !== 'SUCCESS') return

    kept = Number(model ?? 0)
    chosen.value ??= kept
  }

  /** Returns false, after telling the user, if the service has not saved the choice. */
  async function save(): Promise<boolean> {
    if (chosen.value === undefined || chosen.value === kept) return true

    const { resultCode, resultMsg } = await $req.post(Exam.UPDATGE_ERROR_CONFIG, { rule: chosen.value })
    if (resultCode !== 'SUCCESS') layer.info(resultMsg || '系统错误，设置失败')
    return resultCode === 'SUCCESS'
  }

  return { chosen, load, save }
}
