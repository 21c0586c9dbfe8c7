import { expect, it, vi } from 'vitest'
import { Common, Exam } from '@/api'
import type { BoughtBank, OrderPlace } from '@/api/bank'
import type { Province } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { chooseOrderedBank } from './orderedBank'

const major: OrderPlace = { majorId: 101, majorName: '工程管理' }

it.each<[string, number, OrderPlace, { school: number, region: string }]>([
  ['at the school and in the region of the order', 201, { ...major, provinceId: 42, provinceCode: 'hubei', provinceName: '湖北', schoolId: 8 }, { school: 8, region: 'hubei' }],
  ['at the current school if an old order names no school', 201, major, { school: 7, region: 'hainan' }],
  ['of the current major if its subjects are not known', 101, major, { school: 7, region: 'hainan' }],
])('opens a bank %s', async (_, mid, orderExt, { school, region }) => {
  $cache.setProvince({ id: 46, code: 'hainan', name: '海南', isShow: true })
  $cache.setExamClass({ cid: 7, mid, sid: 201, sname: '会计学', tikuType: 'system', tids: [] }, 0)
  const ask = vi.spyOn($req, 'getData').mockResolvedValue({ data: [1011, 1012].map(id => ({ id, classPath: `-10-101-${id}-` })) })

  expect(await chooseOrderedBank({ tclassId: 1012, orderExt } as BoughtBank, true)).toBe(true)
  expect(ask).toHaveBeenCalledExactlyOnceWith(Common.GET_CLASS, { lv: 1, tclassId: 101, schoolId: school })
  expect($cache.getExamClass()).toMatchObject({ cid: school, mid: 101, mname: '工程管理', tid: 1012 })
  expect($cache.getProvince().code).toBe(region)
})

it.each<[string, OrderPlace, { school: number, region: string }]>([
  ['at the school and in the region of the order', { ...major, provinceId: 42, provinceCode: 'hubei', provinceName: '湖北', schoolId: 8 }, { school: 8, region: 'hubei' }],
  ['at the current school if the order names no major', {}, { school: 7, region: 'hainan' }],
])('opens a bank of an exam that no school lists, %s', async (_, orderExt, { school, region }) => {
  $cache.setProvince({ id: 46, code: 'hainan', name: '海南', isShow: true })
  $cache.setExamClass({ cid: 7, mid: 201, sid: 201, sname: '会计学', tikuType: 'system', tids: [] }, 0)
  vi.spyOn($req, 'getData').mockImplementation(async (endpoint, ask) => {
    if (endpoint === Exam.DOC_TAGS) return [{ id: 40, name: '教师' }, { id: 410, name: '教师招聘' }, { id: 4101, name: '教育综合知识' }]
    return { data: (ask as { schoolId?: number }).schoolId ? [] : [{ id: 4101, classPath: '-40-410-4101-' }] }
  })

  expect(await chooseOrderedBank({ tclassId: 4101, tclassPath: '-40-410-4101-', orderExt } as BoughtBank, true)).toBe(true)
  expect($cache.getExamClass()).toMatchObject({ cid: school, mid: 410, sid: 410, tid: 4101 })
  expect($cache.getProvince().code).toBe(region)
})

it('leaves the choice of school and region to the next page if neither the order nor a new phone has them', async () => {
  $cache.clearExamClass()
  $cache.setProvince({} as Province)
  const ask = vi.spyOn($req, 'getData').mockResolvedValue(null)
  expect(await chooseOrderedBank({ tclassId: 1012, tclassPath: '-10-101-1012-', orderExt: major } as BoughtBank, true)).toBe(true)
  expect(ask).not.toHaveBeenCalled()
})
