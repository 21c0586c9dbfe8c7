import { ref, watchEffect } from 'vue'
import { onHide, onShow, usePage } from './page'

/** Names the window after what the page shows, once that is known. */
export function useWindowTitle(title: () => string | undefined) {
  const page = usePage()
  watchEffect(() => {
    page.title = title() || undefined
    if (page.title && page.isTop()) document.title = page.title
  })
}

/** What a web page tells search engines of itself. */
interface PageDescription {
  title: string
  keywords: string
  description: string
}

/** Keeps it in the head of the document for as long as the page shows. */
export function useDocumentDescription(describe: () => PageDescription | undefined) {
  const isShown = ref(false)
  onShow(() => isShown.value = true)
  onHide(() => isShown.value = false)
  useWindowTitle(() => describe()?.title)

  watchEffect((onCleanup) => {
    const facts = describe()
    if (!facts || !isShown.value) return

    for (const name of ['keywords', 'description'] as const) {
      const tag = document.head.appendChild(Object.assign(document.createElement('meta'), { name, content: facts[name] }))
      onCleanup(() => tag.remove())
    }
  })
}
