import type { SearchSource } from '@/api/ask'
import { readClipboard } from '@/shell/clipboard'
import { onHide, onLoad, onShow } from '@/shell/page'
import { permision } from '@/utils/bus/comm/permision'
import type { PhotoTexts } from '@/utils/bus/comm/photoSearch'
import { $cache } from '@/utils/cache/userCache'
import type { useSearchInput } from './useSearchInput'
import { SPOKEN } from './useSearchInput'

/** Words that another page has left to be searched for. */
interface HandedWords extends Partial<PhotoTexts> {
  type: SearchSource
  txts: string[]
}

/** For the next page of results. Its address does not say that the words were spoken: opening it again would cost searches again. */
export const handSpokenWords = (heard: string) =>
  $cache.setPageData('Ask.SEARCH_WORDS', { type: SPOKEN, txts: [heard] } satisfies HandedWords)

/** Makes a page of results search for the words in its address, from another page, or from the floating search window. */
export function useHandedWords({ isOpen, searchFor }: ReturnType<typeof useSearchInput>) {
  onLoad(({ key, source, show }) => {
    if ($cache.getPageData('Ask.SEARCH_WORDS')) return // `onShow` searches for these words

    if (key) searchFor(key, Number(source ?? 0) as SearchSource)
    else isOpen.value = !source && !show
  })

  onHide(() => isOpen.value = false)

  onShow(async () => {
    const handed = $cache.getPageData<HandedWords>('Ask.SEARCH_WORDS', true)
    if (handed?.txts.length) searchFor(handed.txts.join(''), handed.type, handed)
    // the floating search window has copied a text to the clipboard
    if (!$cache.getPageData('Ask.GATH_INFO', true) || !await permision.isAuthClipboard()) return

    const copied = await readClipboard()
    if (copied) searchFor(copied)
  })
}
