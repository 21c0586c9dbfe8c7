import { Course } from '@/api'
import type { BrandCourseQuery } from '@/api/course'
import { courseBrand } from '@/config/courseBrand'
import type { BankVisit } from '@/features/bank/useBankVisit'
import { $req } from '@/utils/comm/core/request'

/** Loads a page of the popular or the recommended courses, on brands that choose these courses themselves. */
export function fetchBrandCourses(kind: 'hot' | 'recommended', visit: BankVisit, query: Omit<BrandCourseQuery, 'tclassId'>) {
  return $req.getData(kind === 'hot' ? Course.GET_HOT_COURSE_MC : Course.GET_INTEREST_RECOM_COURSE_DATA_MC, {
    ...query,
    tclassId: visit.examClass.tid || '',
    areaCode: courseBrand.selectsByRegion ? visit.provinceCode : undefined,
  })
}
