// @vitest-environment node
import { eq } from 'drizzle-orm'
import { expect, it } from 'vitest'
import { Exam } from '@/api'
import { useService } from '../../testService'
import { LI } from '../account/samples'
import { people } from '../account/tables'
import { findClasses } from './findExams'
import { ownsBank } from './permission'

const service = useService()

it.each([
  ['二建', [101], 'an exam by its short name, without its subjects'],
  ['二建 法规', [1012], 'a subject by its own word and its exam\'s'],
  ['二级建造师-建设工程施工管理', [1011], 'a suggestion as it was shown'],
  ['  ', [], 'nothing without a word'],
])('finds for "%s" %j: %s', (keyword, ids) => {
  expect(findClasses(keyword).map(({ id }) => id)).toEqual(ids)
})

it('finds an exam in the tree by one of its subjects', async () => {
  const { model } = await service.as()(Exam.SEARCH_TREE_DATAS_NEW, { keyword: '建设工程施工管理', logkeyword: '' })
  expect(model).toMatchObject([{ id: 10, children: [{ id: 101, remark: 'E' }] }])
})

it('follows an exam once, for the asker alone, and none that does not exist', async () => {
  const li = service.as('lixiaolei')
  await li(Exam.ATTEND_EXAM, { tclassIds: [101, 101] })
  expect((await li(Exam.ATTEND_EXAM, { tclassIds: [201, 7] })).resultCode).toBe('NO_EXAM')

  expect((await li(Exam.GET_ATTEND_EXAM_LIST, {})).model).toMatchObject([{ tclassId: 101 }])
  expect((await service.as('wangfang')(Exam.GET_ATTEND_EXAM_LIST, {})).model).toEqual([])
})

it('opens the banks of a college to students, and no others', () => {
  expect(ownsBank(6011, LI, service.db)).toBe(false)
  service.db.update(people).set({ isStudent: true }).where(eq(people.uid, LI.uid)).run()
  expect([ownsBank(6011, LI, service.db), ownsBank(1011, LI, service.db)]).toEqual([true, false])
})
