import { Common } from '@/api'
import type { PayTip } from '@/api/popups'
import { brand } from '@/config/brand'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

/** Features that only some exams have. */
const SPECIAL_FEATURES = ['核心母题', '知识集锦']

/** The brand's cards that explain purchases. They are loaded once, for all pages. */
export async function loadPayTips(): Promise<PayTip[]> {
  const known = $cache.getPageData<PayTip[]>('Comm.PAY_TIP')
  if (known?.length) return known

  const tips = await $req.getData(Common.GET_BY_CODE, brand.payTipCode)
  if (!Array.isArray(tips) || tips.length === 0) return []

  $cache.setPageData('Comm.PAY_TIP', tips)
  return tips
}

/** The card of the wanted type, without the features that the user's current exam lacks. */
export function findPayTip(tips: PayTip[], wanted?: string): PayTip | undefined {
  const tip = tips.find(({ type }) => type === wanted)
  if (tip?.type !== 'tiku' || !tip.sids) return tip

  const sid = $cache.getStudiedClass()?.sid
  const hasAll = tip.sids.some(id => String(id) === String(sid))
  return hasAll ? tip : { ...tip, features: tip.features?.filter(feature => !SPECIAL_FEATURES.includes(feature)) }
}
