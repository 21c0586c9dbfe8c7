import type { BrandSettings } from './siteConfig'

/** By which settings brands differ, and in what. */
export interface Differences<Part> {
  sites: Partial<Record<number, Part>>
  /** The forms of the app, and what their new homes change in them. */
  forms: Partial<Record<string, Part>>
  newHomes: Partial<Record<string, Part>>
  apps: Partial<Record<number, Part>>
  names: Partial<Record<string, Part>>
}

/**
 * The one rule by which a brand is put together, from the general to the particular: the site, the form of the app, its
 * id, its name. What a later one says holds.
 */
export const differencesOf = <Part>(
  { sites, forms, newHomes, apps, names }: Differences<Part>,
  { siteId, appPtType = '', appPtNew, appId = 0, appName = '' }: BrandSettings,
) => [sites[siteId], forms[appPtType], appPtNew ? newHomes[appPtType] : undefined, apps[appId], names[appName]]
