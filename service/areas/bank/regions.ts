import { Exam } from '@/api'
import { classById, examOf } from '../../content/catalogue'
import { districts, provinceByCode, wholeCountry } from '../../content/regions'
import { answer } from '../../http/answer'

/** The region of every phone is the capital, since an address in the local network does not tell where a phone is. */
const here = provinceByCode('beijing')!

const everywhere = { areaName: '不限地区', provinces: [wholeCountry] }

/** The regions of an exam. For 0 these are all provinces: brands whose users have to choose a province ask for them. */
function districtsOf(classId: number | string) {
  if (Number(classId) === 0) return districts
  return examOf(classId)?.byRegion ? [everywhere, ...districts] : [everywhere]
}

answer(Exam.GET_IP_PROVINCE, ({ tclassId }) =>
  ({ name: classById(tclassId)?.name ?? '', otherData: { districts: districtsOf(tclassId), ipDistrict: here } }))

answer(Exam.GET_IP_ADDR_PROVINCE, () => here)
