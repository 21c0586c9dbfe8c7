import { ref } from 'vue'
import type { SearchQuery, SearchSource } from '@/api/ask'
import { readClipboard } from '@/shell/clipboard'
import { showToast } from '@/shell/notice'
import { onBackPress, onLoad, onShow, usePage } from '@/shell/page'
import { permision } from '@/utils/bus/comm/permision'
import type { PhotoTexts } from '@/utils/bus/comm/photoSearch'
import { $cache } from '@/utils/cache/userCache'
import { trim } from '@/utils/comm/core/texts'
import { remember } from '@/utils/exam/searchHistory'

/** What a search asks for, without its page. */
export type SearchWords = Pick<SearchQuery, 'type' | 'keyword' | 'keywords' | 'imageUrl'>

/** What another page leaves to be searched. */
interface HandedWords extends Partial<PhotoTexts> {
  type: SearchSource
  txts: string[]
}

interface Options {
  /** The fewest characters, white space apart, and what the user is told below them. */
  atLeast: number
  tooShort: string
}

/** The text of a search page: typed, spoken, copied, or handed over with the address or by another page. */
export function useSearchInput({ atLeast, tooShort }: Options, onSearch: (words: SearchWords) => void) {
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
    if (trim(text.value, 'all').length < atLeast) return showToast({ title: tooShort })

    if (isOpen.value) remember('ask', text.value)
    isOpen.value = false
    onSearch(readWords())
  }

  function searchFor(words: string, from: SearchSource = 0) {
    text.value = words
    source = from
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

  onLoad(({ key, source: from }) => {
    if (key) searchFor(key, Number(from ?? 0) as SearchSource)
    else isOpen.value = !from
  })

  onShow(async () => {
    const handed = $cache.getPageData<HandedWords>('Ask.SEARCH_WORDS', true)
    if (handed?.txts.length) {
      photo = handed
      searchFor(handed.txts.join(''), handed.type)
    }
    // the floating search window has caught a text and left it on the clipboard
    if (!$cache.getPageData('Ask.GATH_INFO', true) || !await permision.isAuthClipboard()) return

    const copied = await readClipboard()
    if (copied) searchFor(copied)
  })

  onBackPress((key) => {
    const closesLayer = key === 'key' && isOpen.value && !cameToType
    if (closesLayer) isOpen.value = false
    return closesLayer
  })

  return { text, isOpen, open, cancel, search, searchFor }
}
