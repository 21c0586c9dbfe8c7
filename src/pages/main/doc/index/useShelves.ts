import { ref, shallowRef } from 'vue'
import { Exam } from '@/api'
import { FREE, MATERIAL_ACTIVITY } from '@/api/material'
import { useFetched } from '@/composables/useFetched'
import { Pages } from '@/config/pages'
import { BOOKS, usePagedMaterials } from '@/features/material/pagedMaterials'
import { onLoad, onPullDownRefresh, onShow } from '@/shell/page'
import { examAuthHelper } from '@/utils/bus/comm/examAuthHelper'
import type { ExamClass } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'

export const EXAM_CHOICE = `${Pages.CATALOGUE}?sourcePage=docIndex`
export const SUBJECT_CHOICE = `${Pages.SUBJECTS}?sourcePage=docIndex`

/** The materials for the subject: packages for groups, free materials and books. Another subject or a login loads them again. */
export function useShelves() {
  const examClass = shallowRef<ExamClass>()
  const isLogin = ref(false)
  const path = () => examClass.value!.tclassPath
  let followsLink = false

  const packages = useFetched(async () =>
    await $req.getData(Exam.GET_AREA_LIST, { paths: path(), size: 100, areaType: MATERIAL_ACTIVITY }) ?? [])
  const free = usePagedMaterials(() => ({ tclasspaths: path(), priceType: FREE }), { showsEndAbove: 8 })
  const books = useFetched(() => $req.getData(Exam.GET_STU_DOC, { tclasspaths: path(), pageNum: 1, size: 10, ...BOOKS }))

  const loadAll = () => Promise.all([packages.load(), free.restart({ keepRows: true }), books.load()])

  function checkExam() {
    const chosen = $cache.getExamClass(true)
    if (!chosen?.tid) return route.replacePage(EXAM_CHOICE)

    const isOther = chosen.tid !== examClass.value?.tid
    const hasLoggedIn = !isLogin.value && $cache.isLoginSync()
    examClass.value = chosen
    isLogin.value = $cache.isLoginSync()
    if (isOther) forget()
    const hasStudied = !!$cache.getPageData('Exam.LORE_MATERIAL_STUDY', true)
    if (isOther || hasLoggedIn) void loadAll()
    else if (hasStudied) void free.restart({ keepRows: true })
  }

  function forget() {
    packages.clear()
    books.clear()
    free.rows.value = []
  }

  onLoad(async (link) => {
    followsLink = !!link.sid
    if (!link.sid) return

    if (await examAuthHelper.getTclassIdProvince(link.sid)) await examAuthHelper.loadPageSubject(link)
    followsLink = false
    checkExam()
  })
  onShow(() => followsLink || checkExam())
  onPullDownRefresh(() => examClass.value && loadAll())

  return { examClass, isLogin, packages: packages.model, books: books.model, free, loadAll }
}
