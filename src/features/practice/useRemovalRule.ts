import { ref } from 'vue'
import { Exam } from '@/api'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

/** After how many right answers a question leaves the wrong-question book. The service keeps that for the user. */
export function useRemovalRule() {
  /** Missing until the service or the user has said. */
  const chosen = ref<number>()
  let kept: number | undefined

  /** What the user chooses meanwhile stays. */
  async function load() {
    chosen.value = kept = undefined
    const { resultCode, model } = await $req.post(Exam.ERROR_CONFIG, {})
    if (resultCode !== 'SUCCESS') return

    kept = Number(model ?? 0)
    chosen.value ??= kept
  }

  /** False when the service has not taken it, and the user has been told. */
  async function save(): Promise<boolean> {
    if (chosen.value === undefined || chosen.value === kept) return true

    const { resultCode, resultMsg } = await $req.post(Exam.UPDATGE_ERROR_CONFIG, { rule: chosen.value })
    if (resultCode !== 'SUCCESS') layer.info(resultMsg || '系统错误，设置失败')
    return resultCode === 'SUCCESS'
  }

  return { chosen, load, save }
}
