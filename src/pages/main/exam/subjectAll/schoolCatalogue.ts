/*
 * Supplies schools and majors in the form that the shared catalogue code expects. Each call
 * creates its own `known` map, so the schools loaded for one region never appear under another.
 * There is no `suggest`, so a search shows no suggestions while the user types.
 */
import { Common, Exam } from '@/api'
import { setSystemClass, subjectsOf } from '@/utils/bus/comm/examClass'
import type { Province } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import type { CatalogueSource } from './catalogueSource'
import { TOP } from './catalogueSource'

/** A catalogue with the schools of a region as its categories, and their majors as its exams. */
export const schoolCatalogue = (province: Province): CatalogueSource => ({
  words: { title: '选择院校专业', placeholder: '请输入院校或专业名称', notFound: '未搜索到相关专业' },
  history: 'exam',
  known: new Map(),
  fetchBelow: id => id === TOP
    ? $req.getData(Exam.LIST_SCHOOL, { areaCode: province.code })
    : $req.getData(Exam.LIST_MAJOR, { schoolId: id }),
  search: keyword => $req.getData(Exam.SEARCH_SCHOOL_MAJOR, { areaCode: province.code, keyword }),

  async choose({ id: mid, name: mname }, page, { id: cid, name: cname }) {
    const tree = await $req.getData(Common.GET_CLASS, { tclassId: mid, schoolId: cid, lv: 1 })
    // Nothing is stored before this check, so an empty reply or a closed page leaves the old
    // region and exam in place.
    if (!tree?.data.length || page.hasEnded) return false

    $cache.setProvince(province)
    // The major serves as the exam itself, so its id is stored both as `mid` and as `sid`.
    setSystemClass({ cid, cname, mid, mname, sid: mid, sname: mname, isCollege: tree.data[0].isCollege }, subjectsOf(tree.data))
    return true
  },
})
