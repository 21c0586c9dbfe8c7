import { ref } from 'vue'
import type { SearchQuery, SearchSource } from '@/api/ask'
import { onBackKey } from '@/composables/onBackKey'
import { showToast } from '@/shell/notice'
import { usePage } from '@/shell/page'
import type { PhotoTexts } from '@/utils/bus/comm/photoSearch'
import { trim } from '@/utils/comm/core/texts'
import { remember } from './searchHistory'

/** The words of a search, without the page of the results. */
export type SearchWords = Pick<SearchQuery, 'type' | 'keyword' | 'keywords' | 'imageUrl'>

export const SPOKEN: SearchSource = 2

/** The words as the user sees them. */
export const textOf = ({ keyword, keywords = [] }: SearchWords) => keyword ?? keywords.join('')

/** The smallest number of characters, without white space, for a text search or a question to the AI. */
export const FEWEST_CHARACTERS = 6

export const isLongEnough = (text: string, atLeast = FEWEST_CHARACTERS) => trim(text, 'all').length >= atLeast

interface Options {
  /** The smallest number of characters, without white space, and the message for shorter texts. */
  atLeast: number
  tooShort: string
  /** Adds typed texts to the search history. */
  hasHistory?: boolean
  /** Shows no message if the text is empty. */
  ignoresEmpty?: boolean
}

/** The text of a search, and the layer where the user types it. */
export function useSearchInput({ atLeast, tooShort, hasHistory = true, ignoresEmpty }: Options, onSearch: (words: SearchWords) => void) {
  const page = usePage()
  const text = ref('')
  /** Whether the layer for typing is open. */
  const isOpen = ref(false)
  /** The page has opened the layer itself, so "取消" also leaves the page. */
  let cameToType = true
  let source: SearchSource = 0
  let photo: Partial<PhotoTexts> = {}

  /** The texts of a photo are sent separately until the user changes them. */
  function readWords(): SearchWords {
    const { txts = [], imageUrl } = photo
    const isAsRead = txts.length > 1 && txts.join('') === text.value
    return {
      type: source,
      ...isAsRead ? { keywords: txts } : { keyword: text.value },
      ...source === 1 && imageUrl && { imageUrl },
    }
  }

  function search() {
    const words = readWords()
    if (source === SPOKEN) source = 0 // spoken words cost searches only once; afterwards, the text counts as typed
    if (!isLongEnough(text.value, 1) && ignoresEmpty) return
    if (!isLongEnough(text.value, atLeast)) return showToast({ title: tooShort })

    if (isOpen.value && hasHistory) remember('ask', text.value)
    isOpen.value = false
    onSearch(words)
  }

  function searchFor(words: string, from: SearchSource = 0, recognised = photo) {
    text.value = words
    source = from
    photo = recognised
    search()
  }

  function open() {
    isOpen.value = true
    cameToType = false
  }

  function cancel() {
    isOpen.value = false
    if (cameToType) page.leave()
  }

  onBackKey(() => isOpen.value && !cameToType, () => isOpen.value = false)

  return { text, isOpen, open, cancel, search, searchFor }
}
