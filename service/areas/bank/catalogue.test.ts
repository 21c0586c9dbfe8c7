// @vitest-environment node
import { eq } from 'drizzle-orm'
import { expect, it } from 'vitest'
import { Common, Exam } from '@/api'
import { useService } from '../../testService'
import { LI } from '../account/samples'
import { people } from '../account/tables'
import { findOrder, pay } from '../purchase/orders'
import { findClasses } from './findExams'
import { ownsBank } from './permission'

const service = useService()

// The third column only fills the title of the test; the callback reads the keyword and the ids.
// `toEqual` compares the whole list, so an additional hit fails as well.
it.each([
  ['二建', [101], 'an exam by its short name, without its subjects'],
  ['一级消防', [107], 'an exam by a shortened name'],
  ['二建 法规', [1012], 'a subject by one word of its own and one of its exam'],
  ['二级建造师-建设工程施工管理', [1011], 'a suggestion by the text that was shown'],
  ['  ', [], 'nothing without a word'],
])('finds for "%s" %j: %s', (keyword, ids) => {
  // `findClasses` drops a class whose parent was also found, which is why 二建 gives 101 without its
  // subjects.
  expect(findClasses(keyword).map(({ id }) => id)).toEqual(ids)
})

// With `isTag` 2 the exam is replaced by its subjects. `thirdId` holds the id of the subject and
// would be 0 for an exam.
it('finds the subjects of an exam when the user searches for subjects', async () => {
  const { model } = await service.as()(Exam.SEARCH_EXAM, { keyword: '二建', isTag: 2 })
  expect(model!.map(({ thirdId }) => thirdId)).toEqual([1011, 1012, 1013])
})

// The keyword names a subject, but the tree ends at exams: exam 101 is kept because its path
// begins the path of the subject.
it('finds an exam in the tree by one of its subjects', async () => {
  const { model } = await service.as()(Exam.SEARCH_TREE_DATAS_NEW, { keyword: '建设工程施工管理', logkeyword: '' })
  expect(model).toMatchObject([{ id: 10, children: [{ id: 101, remark: 'E' }] }])
})

it('begins the catalogue with exams whose first subject has questions, and so does the list of majors', async () => {
  const ask = service.as()
  const below = async (tclassId: number) => (await ask(Exam.GET_TCLASS_TREE_NEW, { tclassId, lv: 1 })).model!
  // The root list begins with the category of hot exams, so `exams` below are the hot ones.
  const [first] = await below(0)
  const [school] = (await ask(Exam.LIST_SCHOOL, { areaCode: 'hubei' })).model!
  const [exams, majors] = [await below(first.id), (await ask(Exam.LIST_MAJOR, { schoolId: school.id })).model!]
  // Without this check, empty lists would skip the loop and the test would pass without having
  // compared anything.
  expect(Math.min(exams.length, majors.length)).toBeGreaterThan(3)

  for (const { id, name } of [...exams, ...majors]) {
    // `data[0]` is the first subject of the exam or major. The name is passed as a message, so a
    // failure tells which one has no questions.
    expect((await ask(Common.GET_CLASS, { tclassId: id, lv: 1 })).model!.data![0].xcounts, name).toBeGreaterThan(0)
  }
})

it('lists a renewed bank with the province, school and major of its last order', async () => {
  const han = service.as('hanmeimei')
  const place = { provinceCode: 'hubei', schoolId: 420001, majorId: 101 }
  const { model } = await han(Exam.VIP_PAY, { orderType: 1, productIdList: [1011], couponId: '', payType: 'WXH5', ...place })
  // Pays the order directly in the database, in place of a payment through the app.
  pay(findOrder(model!.orderId!, service.db)!, service.db)
  const banks = (await han(Exam.ALL_AREA_LIST, {})).model!
  // The filter must leave exactly one row, so a renewal listed as a second bank would fail here.
  expect(banks.filter(({ id }) => id === 1011)).toMatchObject([{ orderExt: { ...place, provinceName: '湖北', majorName: '工程管理' } }])
})

it('sends one coupon to a user who follows an exam with banks on sale', async () => {
  const han = service.as('hanmeimei')
  const waiting = async (tclassId: number) => (await han(Exam.QUERY_INFO_SEND_USERS, { infoType: 2, tclassId })).model!.length
  // All three exams are followed in one call, but only 301 may bring a coupon.
  await han(Exam.ATTEND_EXAM, { tclassIds: [701, 301, 401] })
  expect([await waiting(701), await waiting(301), await waiting(401)]).toEqual([0, 1, 0])
})

it('follows an exam once, only for this user, and refuses an exam that does not exist', async () => {
  const li = service.as('lixiaolei')
  // The repeated 101 meets the existing record and must not add a second one.
  await li(Exam.ATTEND_EXAM, { tclassIds: [101, 101] })
  // Exam 201 is valid and comes before the unknown 7. The list below holds 101 alone, so a refused
  // call must leave nothing behind, not even the follows before the refusal.
  expect((await li(Exam.ATTEND_EXAM, { tclassIds: [201, 7] })).resultCode).toBe('NO_EXAM')

  expect((await li(Exam.GET_ATTEND_EXAM_LIST, {})).model).toMatchObject([{ tclassId: 101 }])
  expect((await service.as('wangfang')(Exam.GET_ATTEND_EXAM_LIST, {})).model).toEqual([])
})

it('opens the banks of a college to students, but no other banks', () => {
  expect(ownsBank(6011, LI, service.db)).toBe(false)
  // Only the database changes, and the same `LI` is passed again, so `ownsBank` has to read the
  // student mark from the table.
  service.db.update(people).set({ isStudent: true }).where(eq(people.uid, LI.uid)).run()
  expect([ownsBank(6011, LI, service.db), ownsBank(1011, LI, service.db)]).toEqual([true, false])
})
