import { $cache } from '@/utils/cache/userCache'

/** How often the user has opened a page that sells search cards since the last purchase, and for which question. */
interface CardVisits {
  loadNum: number
  centerAskId: number | string
  siteAskId: string
  powNum: number
}

const VISITS = 'Ask.SOUTI_SIX_SEARCH_CARD'

export const lastVisit = (): Partial<CardVisits> => $cache.getStorageSync<CardVisits>(VISITS) || {}

export function countVisit(question: Pick<CardVisits, 'centerAskId' | 'siteAskId'>) {
  const { loadNum = 0, powNum = 1 } = lastVisit()
  $cache.setStorageSync(VISITS, { ...question, loadNum: loadNum + 1, powNum } satisfies CardVisits)
}

export const forgetVisits = () => $cache.setStorageSync(VISITS, null)
