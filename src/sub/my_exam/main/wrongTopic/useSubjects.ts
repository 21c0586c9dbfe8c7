import { computed, proxyRefs, ref } from 'vue'
import { Common } from '@/api'
import { useFetched } from '@/composables/useFetched'
import { onShow } from '@/shell/page'
import { subjectsOf } from '@/utils/bus/comm/examClass'
import type { Subject } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

/** The exam that the user studies. While a bank of the user's own is current, this is the last exam of the service. */
function examOfBook() {
  const current = $cache.getExamClass()
  if (current && current.tikuType !== 'person') return current

  return { sid: Number($cache.getStorageSync('Exam.SYS_EXAM_LAST_SID')), tid: current?.tid, tids: undefined, isCollege: 0 }
}

/** The subjects of the exam, and the subject that the page shows. Without `canSwitch`, this is always the one that the user studies. */
export function useSubjects(canSwitch: boolean) {
  const exam = ref(examOfBook())
  const chosenId = ref<number>()

  const { model, status, load } = useFetched(async (): Promise<Subject[] | undefined | null> => {
    const { sid, tids } = exam.value
    if (tids || !sid) return tids ?? []

    const tree = await $req.getData(Common.GET_CLASS, { tclassId: sid, lv: 1 })
    return tree && subjectsOf(tree.data)
  })

  const list = computed(() => model.value ?? [])
  const current = computed(() =>
    list.value.find(({ id }) => id === (chosenId.value ?? exam.value.tid)) ?? (canSwitch ? list.value.at(0) : undefined))
  const index = computed({
    get: () => list.value.findIndex(subject => subject === current.value),
    set: at => chosenId.value = list.value[at].id,
  })

  // a user without a subject may have chosen a bank on another page
  onShow(() => {
    if (current.value) return

    exam.value = examOfBook()
    void load()
  })

  return proxyRefs({ exam, list, current, index, status, load })
}

export type Subjects = ReturnType<typeof useSubjects>
