import { siteConfig } from './siteConfig'

const TITLES: Partial<Record<number, string>> = { 34: '锦帆册APP' }

/** Some brands put their name over many pages, in place of the pages' own titles. */
export const brandTitle = TITLES[siteConfig.siteId]
