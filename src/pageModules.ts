import type { Component } from 'vue'
import SearchTab from '@/pages/main/souti/index/index.vue'

/** A page lies under its own route; files of its pieces begin with a capital letter. */
const files = import.meta.glob<{ default: Component }>([
  './pages/**/[a-z]*.vue',
  './sub/**/[a-z]*.vue',
  '!./pages/main/souti/index/index.vue',
])

/** The entry page comes with the app's first file: the start waits for no second one. */
const loaded = new Map<string, Component>([['/pages/main/souti/index/index', SearchTab]])

/** The page at a route: at once when it was loaded before. */
export function loadPage(path: string): Component | Promise<Component> {
  const known = loaded.get(path)
  if (known) return known

  return files[`.${path}.vue`]().then(({ default: page }) => {
    loaded.set(path, page)
    return page
  })
}
