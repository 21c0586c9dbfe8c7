/** What the app, its web pages and the service must all know of a site. */
export interface Site {
  /** In front of the codes of its ads and contents. */
  adCode: string
  /** What the study coins are called. */
  coinName: string
  /** Its AI answers about one exam alone: the one that the user studies, or always that with this id. */
  aiExam?: 'studied' | number
}

const sites = {
  1: { adCode: 'thz', coinName: '学币' },
  34: { adCode: 'jfc', coinName: '锦币', aiExam: 11300022 },
  48: { adCode: 'mochu_mczk', coinName: '墨川币' },
  49: { adCode: 'mochu_mczsb', coinName: '墨川币' },
  50: { adCode: 'mochu_mcyw', coinName: 'diz', aiExam: 'studied' },
  53: { adCode: 'mckj', coinName: '墨川币' },
} satisfies Record<number, Site>

/** The sites for which brands are built. After a new one, the compiler names every table that has yet to know it. */
export type SiteId = keyof typeof sites

/** Nothing for a number that stands in no table. */
export const findSite = (siteId: number | string): Site | undefined => sites[Number(siteId) as SiteId]

export function siteOf(siteId: number | string): Site {
  const site = findSite(siteId)
  if (!site) throw new Error(`There is no site ${siteId} (VITE_SITE_ID): a new one begins in src/api/sites.ts`)
  return site
}
