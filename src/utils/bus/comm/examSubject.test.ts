import { beforeEach, expect, it, vi } from 'vitest'
import * as api from '@/api'
import type { RegionItem } from '@/api/bank'
import { brand } from '@/config/brand'
import { notice } from '@/shell/notice'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { followLink, getTclassIdProvince, loadPageSubject } from './examSubject'

const region = (id: number, areaCode: string, name: string): RegionItem => ({ id, areaCode, name: `${name}省`, shortName: name })
const everywhere = region(0, 'quanguo2', '全国')
const guangdong = region(19, 'guangdong', '广东')
const hunan = region(18, 'hunan', '湖南')

const wish = { prev_id: 18, prev_code: 'hunan', prev_name: '湖南' }

beforeEach(() => {
  $cache.clearExamClass()
  $cache.setProvince({ id: 18, code: 'hunan', name: '湖南', isShow: true, ...wish })
})

const serverAnswers = (model: unknown) => vi.spyOn($req, 'post').mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '', model })

it.each([
  ['the earlier choice', [guangdong, hunan], { id: 18, code: 'hunan', name: '湖南', isShow: true, ...wish }],
  [
    'the region of the network',
    [everywhere, guangdong],
    { id: 19, code: 'guangdong', name: '广东', isShow: true, prev_id: 19, prev_code: 'guangdong', prev_name: '广东' },
  ],
  ['the whole country', [region(3, 'hebei', '河北')], { id: 0, code: 'quanguo2', name: '全国', isShow: true, ...wish }],
  ['the whole country, without a choice', [everywhere], { id: 0, code: 'quanguo2', name: '全国', isShow: false, ...wish }],
])('chooses %s', async (_, provinces, province) => {
  serverAnswers({ name: '初级会计', otherData: { districts: [{ provinces: [] }, { provinces }], ipDistrict: guangdong } })
  expect(await getTclassIdProvince(5)).toEqual({ province, name: '初级会计' })
  expect($cache.getProvince()).toEqual(province)
})

it('keeps the region of users who have chosen it before anything else', async () => {
  vi.spyOn(brand, 'examsBy', 'get').mockReturnValue('region')
  serverAnswers({ name: '初级会计', otherData: { districts: [{ provinces: [everywhere] }], ipDistrict: guangdong } })
  await getTclassIdProvince(5)
  expect($cache.getProvince().code).toBe('hunan')
})

it('keeps the region when the service offers no regions', async () => {
  serverAnswers({ name: '初级会计' })
  expect(await getTclassIdProvince(5)).toBeNull()
  expect($cache.getProvince().code).toBe('hunan')
})

const subject = (id: number) => ({ id, code: `s${id}`, name: `科目${id}`, shortName: `${id}`, classPath: `/5/${id}`, xcounts: 10 })

it('makes the exam in a link the current exam, with its name unchanged', async () => {
  const post = serverAnswers({ data: [subject(51), subject(52)] })
  await loadPageSubject({ sid: '5', sname: 'C&D 100%', tid: '52' })
  expect(post).toHaveBeenCalledWith(api.Common.GET_CLASS, { tclassId: '5', lv: 1 })
  expect($cache.getExamClass()).toMatchObject({ sid: 5, sname: 'C&D 100%', tikuType: 'system', tid: 52, tclassName: '科目52' })
  expect(notice.kind).toBe('none')
})

it('keeps the exam when the subjects do not arrive', async () => {
  $cache.setExamClass({ sid: 4, sname: '护士', tids: [subject(41)] })
  serverAnswers(null)
  await loadPageSubject({ sid: '5' })
  expect($cache.getExamClass()).toMatchObject({ sid: 4, tid: 41 })
})

it.each([
  [{ provId: '19', provCode: 'guangdong', provName: '广东' }, 'guangdong'],
  [{ provId: '19', provName: '广东' }, 'hunan'],
])('after the link %o, the region is %s', async (link, code) => {
  serverAnswers(null)
  await followLink(link, true)
  expect($cache.getProvince().code).toBe(code)
})
