import { beforeEach, expect, it, vi } from 'vitest'
import { Exam } from '@/api'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { setClassByPath, setPersonClass } from './examClass'

const subject = (id: number) => ({
  id,
  code: `s${id}`,
  name: `科目${id}`,
  shortName: `${id}`,
  classPath: `-10-101-${id}-`,
  xcounts: 900,
  jsonProvinceXcounts: { quanguo: 500, hunan: 30 },
})

const path = [{ id: 10, name: '建筑工程' }, { id: 101, name: '二级建造师', shortName: '二建' }, { id: 1012, name: '科目1012' }]
const subjects = [subject(1011), subject(1012)]

const serviceKnows = (nodes: object[], rows: object[]) => vi.spyOn($req, 'post').mockImplementation(async asked =>
  ({ resultCode: 'SUCCESS', resultMsg: '', model: asked === Exam.DOC_TAGS ? nodes : { data: rows } }) as never)

beforeEach(() => $cache.clearExamClass())

it.each([
  ['the subject of the path', path, subjects, {}, 'chosen', { tid: 1012, xcounts: 900 }],
  ['the subject that is asked for', path, subjects, { tid: 1011 }, 'chosen', { tid: 1011, xcounts: 900 }],
  ['the only subject', path.slice(0, 2), subjects.slice(0, 1), {}, 'chosen', { tid: 1011, xcounts: 900 }],
  ['the first subject, but not for certain', path.slice(0, 2), subjects, {}, 'open', { tid: 1011, xcounts: 900 }],
  ['a subject with the questions of a region', path, subjects, { region: 'hunan' }, 'chosen', { tid: 1012, xcounts: 30 }],
  ['a subject with the questions of the whole country', path, subjects, { region: 'quanguo2' }, 'chosen', { tid: 1012, xcounts: 500 }],
  ['a subject without questions in a region', path, subjects, { region: 'hebei' }, 'chosen', { tid: 1012, xcounts: 0 }],
] as const)('for a class path, chooses %s', async (_, nodes, rows, options, result, { tid, xcounts }) => {
  serviceKnows([...nodes], [...rows])
  expect(await setClassByPath('-10-101-', options)).toBe(result)

  const examClass = $cache.getExamClass()!
  expect(examClass).toMatchObject({ cid: 10, cname: '建筑工程', sid: 101, sname: '二建', tikuType: 'system', tid })
  expect(examClass.tids[examClass.tIndex].xcounts).toBe(xcounts)
})

it.each([
  ['makes the exam the new major', 201, '会计学', '二建'],
  ['keeps the name of the major if it is the same exam', 101, '工程管理', '工程管理'],
])('for users with a school, %s', async (_, mid, mname, name) => {
  const school = { cid: 7, cname: '海南开放大学' }
  $cache.setExamClass({ ...school, mid, mname, sid: mid, sname: mname, tids: [], tikuType: 'system' })
  serviceKnows(path, subjects)
  await setClassByPath('-10-101-1012-')
  expect($cache.getExamClass()).toMatchObject({ ...school, mid: 101, mname: name, sid: 101, sname: name, tid: 1012 })
})

it.each([
  ['path', [], subjects],
  ['exam of the path', path, []],
])('keeps the exam when the service does not know the %s', async (_, nodes, rows) => {
  setPersonClass({ id: 7, tikuName: '错题整理' })
  serviceKnows(nodes, rows)
  expect(await setClassByPath('-10-101-')).toBe('failed')
  expect($cache.getExamClass()).toMatchObject({ sid: 7 })
})

it('still knows the last exam of the service after the user has chosen an own bank', async () => {
  serviceKnows(path, subjects)
  await setClassByPath('-10-101-1012-')
  setPersonClass({ id: 7, tikuName: '错题整理', xcounts: 25 })
  expect($cache.getExamClass()).toMatchObject({ sid: 7, tid: 7, tclassName: '错题整理', tikuType: 'person' })
  expect($cache.getExamClass(true)).toMatchObject({ sid: 101, tid: 1012 })
})
