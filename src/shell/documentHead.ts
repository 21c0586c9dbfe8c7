import { ref, watchEffect } from 'vue'
import { onHide, onShow, usePage } from './page'

/** Shows the page's title in the browser's window, as soon as the title is known. */
export function useWindowTitle(title: () => string | undefined) {
  const page = usePage()
  watchEffect(() => {
    page.title = title() || undefined
    if (page.title && page.isTop()) document.title = page.title
  })
}

/** How a web page describes itself to search engines. */
interface PageDescription {
  title: string
  keywords: string
  description: string
}

/** Keeps the description in the head of the document while the page is shown. */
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
