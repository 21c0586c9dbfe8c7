/** Checks that all contents and pages named in the settings of a site exist. The test of a new site fails until they do. */
import { expect, it, vi } from 'vitest'
import { sites } from '@/config/areaBrand'
import { brandOf } from '@/config/brand'
import { BrandPages } from '@/config/pages'
import { manifest } from '@/manifest'
import { contentByCode } from '../service/content/byCode'
import { configs } from '../service/content/configs'

// the settings read the `location`, which exists only in a browser
vi.hoisted(() => vi.stubGlobal('location', { origin: '' }))

/** Names of settings whose values look like codes of contents, but are not. */
const OTHER_WORDS = ['adCode', 'routeFolder']

const textsIn = (settings: object): string[] => Object.entries(settings).flatMap(([name, value]) => {
  if (typeof value === 'object' && value) return textsIn(value)
  return typeof value === 'string' && !OTHER_WORDS.includes(name) ? value : []
})

const contents = { ...contentByCode(''), ...configs }
const pages = [...manifest.pages.map(({ path }) => path), ...Object.values(BrandPages)]

it.each(Object.entries(sites))('site %s names only contents that the service has, and pages that the app has', (siteId, areas) => {
  const texts = textsIn([areas, brandOf({ siteId: Number(siteId) })])
  const missing = {
    contents: texts.filter(text => /^[a-z]+_\w+$/i.test(text) && !Object.hasOwn(contents, text)),
    pages: textsIn(areas).filter(text => /^\/(pages|sub)\//.test(text) && !pages.includes(text.split('?')[0])),
  }
  expect(missing, 'add contents and ads in service/content/, pages in src/manifest.ts').toEqual({ contents: [], pages: [] })
})
