import { reactive, watch } from 'vue'
import { Exam } from '@/api'
import { useFetched } from '@/composables/useFetched'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import type { Lessons } from './useLessons'

/** The study materials and the exercise on the knowledge point of the chosen lesson. Both are loaded as soon as it is chosen. */
export function usePointStudy(lessons: Lessons) {
  const provinceCode = $cache.getProvince().code ?? ''
  const tclassId = $cache.getExamClass(true)?.tid ?? 0

  const materials = useFetched(async () => {
    const query = { areaCode: provinceCode, tclassId, pageNum: 1, size: 20, loreId: lessons.pointId }
    return (await $req.getData(Exam.GET_LORE_STUDY_MATERIALS, query))?.datas ?? null
  })
  const paper = useFetched(() => $req.getData(Exam.COURSE_PAPER, { provinceCode, tclassId, loId: String(lessons.pointId) }))

  watch(() => lessons.pointId, pointId => pointId && Promise.all([materials.load(), paper.load()]))

  return reactive({ materials, paper, provinceCode })
}

export type PointStudy = ReturnType<typeof usePointStudy>
