import { ref } from 'vue'
import type { SearchQuery, SearchSource } from '@/api/ask'
import { onBackKey } from '@/composables/onBackKey'
import { showToast } from '@/shell/notice'
import { usePage } from '@/shell/page'
import type { PhotoTexts } from '@/utils/bus/comm/photoSearch'
import { trim } from '@/utils/comm/core/texts'
import { remember } from './searchHistory'

/** What a search asks for, without its page. */
export type SearchWords = Pick<SearchQuery, 'type' | 'keyword' | 'keywords' | 'imageUrl'>

export const SPOKEN: SearchSource = 2

/** What the user sees of it. */
export const textOf = ({ keyword, keywords = [] }: SearchWords) => keyword ?? keywords.join('')

/** The text search takes no fewer characters, white space apart, and nor does the AI. */
export const FEWEST_CHARACTERS = 6

export const isLongEnough = (text: string, atLeast = FEWEST_CHARACTERS) => trim(text, 'all').length >= atLeast

interface Options {
  /** The fewest characters, white space apart, and what the user is told below them. */
  atLeast: number
  tooShort: string
  /** What is typed goes into the history of the search. */
  hasHistory?: boolean
  /** A search for nothing at all gets no word. */
  ignoresEmpty?: boolean
}

/** The text of a search, and the layer in which it is typed. */
export function useSearchInput({ atLeast, tooShort, hasHistory = true, ignoresEmpty }: Options, onSearch: (words: SearchWords) => void) {
  const page = usePage()
  const text = ref('')
  /** The layer for typing is open. */
  const isOpen = ref(false)
  /** The page has opened the layer by itself, and who cancels leaves the page. */
  let cameToType = true
  let source: SearchSource = 0
  let photo: Partial<PhotoTexts> = {}

  /** The texts of a photo go apart from each other, until the user changes them. */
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
    if (source === SPOKEN) source = 0 // what was heard costs something, once; what follows is typed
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
