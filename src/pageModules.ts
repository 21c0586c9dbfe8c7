import type { Component } from 'vue'
import SearchTab from '@/pages/main/souti/index/index.vue'

/** Each page is stored under its own route. Files that begin with a capital letter are parts of pages, and are left out. */
const files = import.meta.glob<{ default: Component }>([
  './pages/**/[a-z]*.vue',
  './sub/**/[a-z]*.vue',
  '!./pages/main/souti/index/index.vue',
])

/** The entry page is in the app's first file, so that the start needs no second one. */
const loaded = new Map<string, Component>([['/pages/main/souti/index/index', SearchTab]])

/** The component of the page at a route. If it was loaded before, it is returned at once. */
export function loadPage(path: string): Component | Promise<Component> {
  const known = loaded.get(path)
  if (known) return known

  return files[`.${path}.vue`]().then(({ default: page }) => {
    loaded.set(path, page)
    return page
  })
}
