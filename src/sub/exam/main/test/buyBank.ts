import { brand } from '@/config/brand'
import { examAuthHelper } from '@/utils/bus/comm/examAuthHelper'
import { $view } from '@/utils/comm/core/view'

/** Code of the ad that offers a membership in tests. It is empty if the brand has no such ad. */
export const guideAdCode = () => brand.promotesInTests ? $view.getSiteAdCode('testAdGuide') : ''

export const buyBank = (subjectId: number, sceneFrom: string) => examAuthHelper.toVip(subjectId, { sceneFrom, adCode: guideAdCode() })
