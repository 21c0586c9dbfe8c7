import type { BrandSettings } from './siteConfig'

/** The differences between brands, by the setting on which they depend. */
export interface Differences<Part> {
  sites: Partial<Record<number, Part>>
  /** By the form of the app (`appPtType`). */
  forms: Partial<Record<string, Part>>
  /** More differences by the form of the app, only for apps with `appPtNew`. */
  newHomes: Partial<Record<string, Part>>
  apps: Partial<Record<number, Part>>
  names: Partial<Record<string, Part>>
}

/**
 * Lists the differences that apply to a brand, from the general to the particular: site, form of the app, id of the app,
 * name of the app. Later values replace earlier ones.
 */
export const differencesOf = <Part>(
  { sites, forms, newHomes, apps, names }: Differences<Part>,
  { siteId, appPtType = '', appPtNew, appId = 0, appName = '' }: BrandSettings,
) => [sites[siteId], forms[appPtType], appPtNew ? newHomes[appPtType] : undefined, apps[appId], names[appName]]
