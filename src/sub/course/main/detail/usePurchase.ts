/*
 * Leads from a course to the page where it can be bought, or to customer service. Courses with
 * `isYkCourse` are bought as packages, whose list loads when that flag first changes; other
 * courses need a login and then go to a product or order page. `goBuy` passes through `useBuying`
 * with the course's purchase state before it reaches either way. With several packages only
 * `isChoosing` is set, and whoever reads it must offer the choice and call `goPackage`.
 */
import { reactive, ref, watch } from 'vue'
import { Exam } from '@/api'
import { useDialog } from '@/composables/useDialog'
import { useFetched } from '@/composables/useFetched'
import { courseBrand } from '@/config/courseBrand'
import { Pages } from '@/config/pages'
import { BUY_COURSE } from '@/features/bank/lessons'
import { useBuying } from '@/features/purchase/useBuying'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import type { CourseState } from './useCourse'

/** The reasons for which users contact customer service. */
export const Scene = { advice: 1, lowerPrice: 2, trial: 7 } as const

export const PAGE_NAME = '课程详情页'

const ADVICE_SOUGHT = 50587

export const goPackage = (id: number) => route.toUrl(Pages.PACKAGE, { param: { id, pageFrom: PAGE_NAME } })

/** Opens the purchase of the course, or customer service. */
export function usePurchase(course: CourseState) {
  const dialog = useDialog()
  const isChoosing = ref(false)

  const { model: packages, load: loadPackages } = useFetched(() => $req.getData(Exam.GET_GROUP_AREA_BY_COURSE_ID, {
    courseId: course.id,
    limit: 20,
    tclassId: courseBrand.packagesBySubject ? $cache.getExamClass(true)?.tid : undefined,
  }))
  watch(() => course.isYkCourse, loadPackages, { once: true })

  async function buyPackage() {
    // A tap can come before the list has loaded or after a failure, so the list is loaded here if
    // needed. An empty list is still truthy and ends at the message that there are no packages.
    if (!packages.value && !await loadPackages()) return layer.loadFailed()

    const [first, second] = packages.value!
    if (second) isChoosing.value = true
    else if (first) goPackage(first.id)
    else layer.info('暂无套餐')
  }

  const goBuy = useBuying({ hasBuy: () => course.hasBuy, bringUpToDate: course.bringUpToDate }, async (isLessonTap = false) => {
    if (course.isYkCourse) return buyPackage()
    if (!$cache.isLoginSync(true)) return

    // Only a tap on a locked lesson can raise the question. Confirming it leads to the product
    // page, even for a brand whose other purchases start on the order page.
    const asks = isLessonTap && courseBrand.asksAtLockedLesson
    if (asks && await dialog.ask(BUY_COURSE) !== 'confirm') return

    if (asks || courseBrand.buysOnProductPage) route.toUrl(Pages.PRODUCT, { param: { orderType: 'Course', mainId: course.id } })
    else route.toUrl(Pages.ORDER, { param: { orderType: 'Course', courseId: course.id } })
  })

  function wxContact(stype: number) {
    if (stype === Scene.advice) $req.addAction({ module: ADVICE_SOUGHT, dataId: course.id, textValue1: course.record?.name })

    // The first id is skipped; the order of `classIds` therefore matters here.
    const [, examId, tclassId] = course.classIds
    // `||` lets an empty province code fall back as well, which `??` would not.
    return route.wxContact({ stype, area: $cache.getProvince().code || 'quanguo', productId: course.id, examId, tclassId })
  }

  const consult = () => course.isYkCourse && !courseBrand.consultsInChat ? wxContact(Scene.advice) : route.toUrl('KEFU')

  return reactive({ packages, isChoosing, goBuy, wxContact, consult })
}

export type Purchase = ReturnType<typeof usePurchase>
