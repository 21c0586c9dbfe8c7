import type { Fields } from '@/api/endpoint'
import { brand, isRegionFirst } from '@/config/brand'
import { siteConfig } from '@/config/siteConfig'
import { $cache } from '@/utils/cache/userCache'
import { aesHelper } from './aesHelper'

const TREE_PATHS = ['exam/common/getTClassTree', 'exam/common/getSearchTClassTree']
const REGION_PATHS = [...TREE_PATHS, 'exam/studyMaterial/getStudyMaterialsByPathPage']

const isZero = (value: unknown) => value === 0 || value === '0'
const isBlank = (value: unknown) => value === 0 || value === ''
const isOneOf = (path: string, known: string[]) => known.some(part => path.includes(part))

/** Fills fields that the caller has left at 0 or empty, so that pages need not know the chosen exam and subject. */
function fillDefaults(params: Fields, path: string): Fields {
  const filled = { ...params }
  const fill = (name: string, isOpen: boolean, value: unknown) => {
    if (name in params && isOpen) filled[name] = value
  }

  const exam = $cache.getExamClass()
  if (exam) {
    fill('tclassId', isZero(params.tclassId), exam.tid)
    fill('code', params.code === 'tCode', exam.tCode)
    fill('classId', isZero(params.classId) || params.classId === '', exam.tid)
    fill('className', isBlank(params.className), exam.tclassName)
    fill('paths', isBlank(params.paths), exam.tclassPath)
    fill('tclasspaths', isBlank(params.tclasspaths), exam.tclassPath)
    fill('tclassPath', isBlank(params.tclassPath), exam.tclassPath)
    fill('examId', isZero(params.examId) || params.examId === '', (isRegionFirst() && siteConfig.examClassId) || exam.sid)
    if (brand.examsBy === 'school' && !params.schoolId && isOneOf(path, TREE_PATHS)) filled.schoolId = exam.cid
  }
  fill('tclassId', params.tclassId === -1 || params.tclassId === '-1', 0)
  if (brand.examsBy === 'region' && !params.areaCode && isOneOf(path, REGION_PATHS)) {
    const { code } = $cache.getProvince()
    filled.areaCode = code === 'quanguo2' ? 'quanguo' : code
  }
  return filled
}

/** The encrypted body; `undefined` for an empty record. */
export function buildBody(params: Fields | string, path: string): string | undefined {
  const text = typeof params === 'string' ? params : JSON.stringify(fillDefaults(params, path))
  return text === '{}' ? undefined : aesHelper.aesEncrypt(text)
}
