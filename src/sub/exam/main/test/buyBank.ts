import { brand } from '@/config/brand'
import { examAuthHelper } from '@/utils/bus/comm/examAuthHelper'
import { $view } from '@/utils/comm/core/view'

/** The ad that leads from a test to a membership; empty for a brand that has none. */
export const guideAdCode = () => brand.promotesInTests ? $view.getSiteAdCode('testAdGuide') : ''

export const buyBank = (subjectId: number, sceneFrom: string) => examAuthHelper.toVip(subjectId, { sceneFrom, adCode: guideAdCode() })
