import { Exam } from '@/api'
import { classById, examOf } from '../../content/catalogue'
import { districts, provinceByCode, wholeCountry } from '../../content/regions'
import { answer } from '../../http/answer'

/** An address of the local network does not tell where a phone is: all of them are taken to be in the capital. */
const here = provinceByCode('beijing')!

const everywhere = { areaName: '不限地区', provinces: [wholeCountry] }

/** The top of the tree, 0, is asked by brands whose users have to name a province. */
function districtsOf(classId: number | string) {
  if (Number(classId) === 0) return districts
  return examOf(classId)?.byRegion ? [everywhere, ...districts] : [everywhere]
}

answer(Exam.GET_IP_PROVINCE, ({ tclassId }) =>
  ({ name: classById(tclassId)?.name ?? '', otherData: { districts: districtsOf(tclassId), ipDistrict: here } }))

answer(Exam.GET_IP_ADDR_PROVINCE, () => here)
