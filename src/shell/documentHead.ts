import { onShow, usePage } from './page'

/** Names the window for as long as the page stands on top. */
export function useWindowTitle(title: string) {
  usePage().title = title
  onShow(() => document.title = title)
}

/** What a web page tells search engines of itself. */
export interface PageDescription {
  title: string
  keywords: string
  description: string
}

/** Writes it into the head of the document. The answer takes it out again; the next page brings its own title. */
export function describeDocument({ title, ...facts }: PageDescription): () => void {
  const tags = Object.entries(facts).map(([name, content]) => Object.assign(document.createElement('meta'), { name, content }))
  document.title = title
  document.head.append(...tags)
  return () => tags.forEach(tag => tag.remove())
}
