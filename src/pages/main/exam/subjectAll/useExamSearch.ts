import { computed, ref, watch } from 'vue'
import { Exam } from '@/api'
import type { CatalogueNode, ExamHit } from '@/api/bank'
import { useFetched } from '@/composables/useFetched'
import { isListed } from '@/features/bank/examHits'
import { hideKeyboard } from '@/shell/keyboard'
import { $req } from '@/utils/comm/core/request'
import { trim } from '@/utils/comm/core/texts'
import type { CatalogueSource } from './catalogueSource'
import { isRealNode } from './catalogueSource'

/** The search in the catalogue: suggestions while the user types, and then the part of the catalogue that matches the word. */
export function useExamSearch(source: CatalogueSource, remember: (keyword: string) => void) {
  const text = ref('')
  /** Whether the user is typing. Suggestions or earlier searches are then shown below the search box. */
  const isTyping = ref(false)
  const keyword = computed(() => text.value.trim())

  const hits = useFetched(async (word: string) => (await source.suggest?.(word) ?? []).filter(isListed))
  const found = useFetched(async (word: string) => (await source.search(word))?.filter(isRealNode) ?? null)
  found.clear()

  watch(keyword, (word) => {
    if (word) {
      isTyping.value = true
      void hits.load(word)
    } else {
      hits.clear()
      found.clear()
    }
  })

  function stopTyping() {
    isTyping.value = false
    hideKeyboard()
  }

  function search() {
    if (!keyword.value) return

    stopTyping()
    remember(keyword.value)
    found.clear()
    void found.load(keyword.value)
  }

  function cancel() {
    text.value = ''
    stopTyping()
  }

  /** Returns the exam of the suggestion that the user has tapped, and tells the service by which word it was found. */
  function take({ showName, secondId: id = 0, thirdId }: ExamHit): CatalogueNode {
    const name = trim(showName.split('-')[0], 'all')
    remember(keyword.value)
    void $req.getData(Exam.SEARCH_CLASS_DOT, { keyword: keyword.value, classId: id, className: name, isNew: 1 })
    return { id, name, thirdId }
  }

  return { text, isTyping, hits: hits.model, found: found.model, status: found.status, search, stopTyping, cancel, take }
}
