/** For brands whose users choose a region, and perhaps a school or a subject, before they see any course. */
import { brand, isRegionFirst } from '@/config/brand'
import { SCHOOLS } from '@/config/brandPages'
import { courseBrand } from '@/config/courseBrand'
import { Pages } from '@/config/pages'
import type { Query } from '@/shell/address'
import { addQuery } from '@/shell/address'
import { linkedRegion, provinceOf } from '@/utils/bus/comm/examSubject'
import { $cache } from '@/utils/cache/userCache'
import { route } from '@/utils/comm/core/route'

export function takeLinkedRegion(link: Query) {
  const region = linkedRegion(link)
  if (isRegionFirst() && region) $cache.setProvince(provinceOf(region))
}

const FOR_REGION = addQuery(Pages.REGIONS, { page: 'courseIndex' })

/** Whether users choose a region first. The course tab then loads its courses again each time it shows. */
export const hasFirstChoices = isRegionFirst() || !!courseBrand.needsRegion

function missingChoice() {
  const examClass = $cache.getExamClass(true)
  if (hasFirstChoices && !$cache.getProvince().code) return FOR_REGION
  if (brand.examsBy === 'school' && !examClass?.mid) return addQuery(SCHOOLS, { sourcePage: 'courseIndex' })
  return brand.examsBy === 'region' && !examClass?.tid ? FOR_REGION : undefined
}

/** Whether the user has made all choices. If not, the page for the missing choice replaces this one, and leads back here later. */
export function requireTabChoices() {
  const chooser = missingChoice()
  if (chooser) route.replacePage(chooser)
  return !chooser
}
