/*
 * Loads four independent lists for the current exam, each in its own bank section. The loaders
 * pass a missing reply on as it is and turn a reply without entries into an empty list, so the two
 * stay distinct. A rule on hidden courses affects both the courses and the packages.
 */
import { Course, Exam } from '@/api'
import { useBankSection } from '@/features/bank/useBankVisit'
import { examAuthHelper } from '@/utils/bus/comm/examAuthHelper'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

/** The study offers for a subject besides its questions: guides, courses, materials and packages. */
export function useStudyOffers() {
  // Kept as a function and called during each load, so the answer is not fixed when the sections
  // are created.
  const hidesCourses = examAuthHelper.isFilterCourseXxb

  const guides = useBankSection(async ({ examClass, provinceCode }) => {
    const reply = await $req.getData(Exam.GET_EXAM_TAGS, { examId: examClass.sid, provinceCode })
    return reply && (reply.examGuideTags ?? [])
  }, ['region'])

  // If courses are hidden, the list is empty and no request is sent.
  const courses = useBankSection(async ({ examClass: { sid, tid }, provinceCode }) => hidesCourses()
    ? []
    : $req.getData(Course.GET_COURSE_LIST_BY_TIKU_EXAM_SUBJECT_ID, { tclassId2: sid, tclassId3: tid, areaCode: provinceCode }), ['region'])

  const materials = useBankSection(async ({ examClass }) => {
    const page = await $req.getData(Exam.GET_STU_DOC, { pageNum: 1, size: 5, tclasspaths: examClass.tclassPath })
    return page && (page.datas ?? [])
  })

  const packages = useBankSection(async ({ examClass, provinceCode }) => {
    if ($cache.getSystemInfo().isIosXcx) return [] // iOS allows no sales in the mini-program

    const all = await $req.getData(Exam.GET_AREA_LIST, { paths: examClass.tclassPath, size: 10, areaType: 'group', provinceCode })
    // Packages without `courseIds` stay even if courses are hidden.
    return all && all.filter(({ courseIds }) => !courseIds || !hidesCourses())
  }, ['region', 'login'])

  return { guides, courses, materials, packages }
}
