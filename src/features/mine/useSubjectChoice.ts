import { computed, ref } from 'vue'
import { useFetched } from '@/composables/useFetched'
import type { ListStatus } from '@/composables/usePagedList'
import { $cache } from '@/utils/cache/userCache'

interface Options<Subject> {
  fetchSubjects: () => Promise<Subject[] | null>
  /** Whether to choose the first subject if the list does not contain the subject that the user studies. */
  fallsBack: boolean
  onChoice: () => void
}

/** The subjects in which the user has notes or collected records, and the choice of the subject whose list is shown. */
export function useSubjectChoice<Subject extends { id: number }>({ fetchSubjects, fallsBack, onChoice }: Options<Subject>) {
  const studiedId = $cache.getExamClass()?.tid
  const { model, status, load, clear } = useFetched(fetchSubjects)
  const chosenId = ref<number>()
  clear()

  function choose(id: number) {
    if (id === chosenId.value) return

    chosenId.value = id
    onChoice()
  }

  /** Loads the subjects, unless they have already been loaded, and chooses one of them. */
  async function settle() {
    if (model.value || status.value === 'load' || !await load()) return

    const subjects: Subject[] = model.value!
    const first = subjects.find(({ id }) => id === studiedId) ?? (fallsBack ? subjects.at(0) : undefined)
    if (first) choose(first.id)
  }

  return {
    subjects: computed(() => model.value ?? []),
    chosenId,
    /** The status that is shown in place of the list while no subject is chosen. */
    status: computed<ListStatus>(() => chosenId.value === undefined ? status.value || 'nodata' : ''),
    settle,
    choose,
  }
}
