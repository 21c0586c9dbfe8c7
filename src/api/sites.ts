/** Data about a site that the app, its web pages and the service all need. */
export interface Site {
  /** The beginning of the site's codes for ads and contents. */
  adCode: string
  /** The beginning of the names that new users get. */
  userPrefix: string
  /** The site's picture, also on shared cards. */
  logo: string
  /** Name of the study coins. */
  coinName: string
  /** For sites whose AI answers about one exam only: the exam that the user studies, or always the exam with this id. */
  aiExam?: 'studied' | number
}

const sites = {
  1: { adCode: 'thz', userPrefix: 'THZ', logo: '/my/login_logo.png', coinName: '学币' },
  34: { adCode: 'jfc', userPrefix: 'JFC', logo: '/my/login_logo.png', coinName: '锦币', aiExam: 11300022 },
  48: { adCode: 'mochu_mczk', userPrefix: 'MC', logo: '/my/logo_mczk.png', coinName: '墨川币' },
  49: { adCode: 'mochu_mczsb', userPrefix: 'MC', logo: '/my/logo_mczsb.png', coinName: '墨川币' },
  50: { adCode: 'mochu_mcyw', userPrefix: 'MC', logo: '/my/logo_mcyw.png', coinName: 'diz', aiExam: 'studied' },
  53: { adCode: 'mckj', userPrefix: 'MC', logo: '/my/logo_mckj.png', coinName: '墨川币' },
} satisfies Record<number, Site>

/** The sites for which brands are built. For a new site, the compiler reports every table in which it is missing. */
export type SiteId = keyof typeof sites

/** Returns undefined for a number that is not in the table. */
export const findSite = (siteId: number | string): Site | undefined => sites[Number(siteId) as SiteId]

export function siteOf(siteId: number | string): Site {
  const site = findSite(siteId)
  if (!site) throw new Error(`There is no site ${siteId} (VITE_SITE_ID): a new one begins in src/api/sites.ts`)
  return site
}
