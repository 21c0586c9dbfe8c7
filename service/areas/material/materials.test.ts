/*
 * Checks through the service's own endpoints who may read, download and share materials, and what
 * is stored for each reader. Requests are sent as a named user or, without a name, as a visitor,
 * and mostly the result code or the model is compared. Where no endpoint can bring about a state,
 * such as an expired right or a locked account, the test writes it into the database. File
 * addresses are fetched directly, without a login. The expected values depend on the sample users,
 * groups and materials, so a change to that content can break these tests.
 */
import { eq } from 'drizzle-orm'
import { expect, it } from 'vitest'
import { Exam } from '@/api'
import { Operate } from '@/api/help'
import { CHAPTER_NOTE } from '@/api/material'
import { materialById, materials } from '../../content/materials'
import { useService } from '../../testService'
import { HAN } from '../account/samples'
import { people } from '../account/tables'
import { rights } from '../purchase/tables'

const service = useService()

/**
 * The tests count on what the samples say about these. `hanmeimei` has a right to the book and the
 * workbook but `lixiaolei` has not, and CRAM has to be paid for while FREE_TEXT is free.
 */
const [BOOK, WORKBOOK, CRAM, FREE_TEXT] = [1011001, 1011002, 1011101, 1011211]
/**
 * Both chapters belong to BOOK. The first is free, the second is not.
 */
const [OPEN_CHAPTER, PAID_CHAPTER] = [1011001111, 1011001211]
/**
 * The group belongs to this activity, and lacks just one member at the start.
 */
const [ACTIVITY, WANGS_HELP] = [1011801, 801]

it('has a text or a question for every chapter, and no id twice', () => {
  // Collects three levels of the catalogue: the top nodes, their children and their grandchildren.
  // Nodes on a fourth level would go unchecked.
  const nodes = materials.flatMap(({ catalogue = [] }) => catalogue)
    .flatMap(top => [top, ...(top.children ?? []).flatMap(node => [node, ...node.children ?? []])])
  // Materials and chapters share one list, so an id used for both also counts as a duplicate.
  const ids = [...materials, ...nodes].map(({ id }) => id)

  expect(new Set(ids).size).toBe(ids.length)
  // Titles are compared instead of a count, so a failure names the entries with an empty text.
  // Printed materials are left out, but their chapters, if they have any, are checked.
  expect([...materials.filter(({ kind }) => kind !== 'paper'), ...nodes].filter(({ text }) => text === '').map(({ title }) => title)).toEqual([])
})

it.each([
  ['lixiaolei', OPEN_CHAPTER, 'SUCCESS'],
  ['lixiaolei', PAID_CHAPTER, 'PERMISSION_ERROR'],
  ['hanmeimei', PAID_CHAPTER, 'SUCCESS'],
  ['hanmeimei', 1012001211, 'NOT_FOUND'], // a chapter of a book that she has not bought
  [undefined, OPEN_CHAPTER, 'NOT_LOGIN'],
])('answers a request by %s for chapter %i with %s', async (who, chapterId, resultCode) => {
  expect(await service.as(who)(Exam.GET_MATERIAL_TREE_BY_ID, { materialId: BOOK, chapterId })).toMatchObject({ resultCode })
})

it('gives a user who has not paid only the beginning of a text, and no file', async () => {
  const li = service.as('lixiaolei')
  const { text } = materialById(CRAM)!
  const extract = (await li(Exam.GET_MATERIAL_BY_ID, { materialId: CRAM })).model!.materialUrl!

  expect(extract).not.toBe('')
  expect(text.startsWith(extract)).toBe(true)
  // The service limits the number of paragraphs, not of characters. This check on the length holds
  // for the sample text, but could fail for one whose first paragraphs are long.
  expect(extract.length).toBeLessThan(text.length / 3)
  // The workbook is a file, and files have no extract, so the address is missing altogether.
  expect((await li(Exam.GET_MATERIAL_BY_ID, { materialId: WORKBOOK })).model!.materialUrl).toBeUndefined()
  expect(await li(Exam.DOWNLOAD_MATERIAL, { materialId: CRAM })).toMatchObject({ resultCode: 'PERMISSION_ERROR' })
})

it('accepts the address of a file only for this file, and only until the right expires', async () => {
  const address = (await service.as('hanmeimei')(Exam.GET_MATERIAL_BY_ID, { materialId: WORKBOOK })).model!.materialUrl!
  // Sends no login, so the status depends on the address alone.
  const statusOf = async (url: string) => (await fetch(url)).status

  expect(await (await fetch(address)).text()).toMatch(/^%PDF/)
  // Without its query the address has lost the key.
  expect(await statusOf(address.split('?')[0])).toBe(403)
  // The key stays, but the id is now that of another material, and the key's row does not match
  // it.
  expect(await statusOf(address.replace(`/${WORKBOOK}/`, `/${CRAM}/`))).toBe(403)

  // There is no condition, so all rights end a millisecond ago. The address is the one that worked
  // above, which shows that the right is checked at each fetch.
  service.db.update(rights).set({ until: Date.now() - 1 }).run()
  expect(await statusOf(address)).toBe(403)
})

it('refuses downloads to a locked account', async () => {
  service.db.update(people).set({ isLocked: true }).where(eq(people.uid, HAN.uid)).run()

  // She has a right to the workbook, and the right is checked before the lock, so the refusal can
  // only come from the lock.
  expect(await service.as('hanmeimei')(Exam.DOWNLOAD_MATERIAL, { materialId: WORKBOOK })).toMatchObject({ resultCode: 'lock' })
})

it('keeps the place, notes, bookmarks and study marks of each reader apart', async () => {
  const [li, zhao] = [service.as('lixiaolei'), service.as('zhaomin')]
  await li(Exam.GET_MATERIAL_TREE_BY_ID, { materialId: BOOK, chapterId: OPEN_CHAPTER })
  // This chapter is refused, since he has not bought the book. The place expected below is still
  // the open chapter, so a refusal must not move it.
  await li(Exam.GET_MATERIAL_TREE_BY_ID, { materialId: BOOK, chapterId: PAID_CHAPTER })
  await li(Exam.ADD_USER_BOOKMARK, { ebookId: BOOK, chapterId: OPEN_CHAPTER })
  await li(Exam.ADD_OR_UPDATE_USER_NOTE, { type: CHAPTER_NOTE, dataId: OPEN_CHAPTER, content: '两个指令源' })
  // The text is free, so he may mark it without a purchase.
  await li(Exam.IS_STUDY, { materialId: FREE_TEXT, isStudy: 1 })

  // Reads everything back through the endpoints, with the same questions for both users. `studied`
  // is asked for a knowledge point, so the marked text must be among the materials of that point.
  const keptFor = async (ask: typeof li) => ({
    place: (await ask(Exam.GET_MATERIAL_BY_ID, { materialId: BOOK })).model!.lastChapter,
    bookmarks: (await ask(Exam.GET_USER_BOOKMARK, { ebookId: BOOK })).model!.map(({ content }) => content),
    notes: (await ask(Exam.GET_USER_NOTE, { type: CHAPTER_NOTE, srcDataId: BOOK })).model!.map(({ treeTitle }) => treeTitle),
    studied: (await ask(Exam.GET_LORE_STUDY_STATIS, { areaCode: '', tclassId: 1011, loreId: 1011111, pageNum: 1, size: 10 })).model!.studys,
  })
  expect(await keptFor(li)).toEqual({ place: OPEN_CHAPTER, bookmarks: ['组织结构'], notes: ['组织结构'], studied: 1 })
  // The second user has done nothing, so the place is the 0 sent when no reading row exists.
  expect(await keptFor(zhao)).toEqual({ place: 0, bookmarks: [], notes: [], studied: 0 })
})

it('does not show the members\' login names to a user with the link of a group', async () => {
  // He has not joined this group, and reads it by its id alone.
  const { helpList } = (await service.as('lixiaolei')(Exam.ACTIVITY_HELP_DETAIL, { helpId: WANGS_HELP })).model!
  expect(helpList.map(({ username }) => username)).toEqual(['wa***ang', 'zh***in'])
})

it('gives the package to every member once the last friend has joined', async () => {
  const [li, wang, han] = ['lixiaolei', 'wangfang', 'hanmeimei'].map(name => service.as(name))
  const statusFor = async (ask: typeof li) => (await ask(Exam.ACTIVITY_HELP_DETAIL, { helpId: WANGS_HELP })).model!.status
  // She is already in a group of this activity, so she is sent to that one instead of starting
  // another.
  expect(await wang(Exam.ACTIVITY_CAN_START_HELP, { activityId: ACTIVITY })).toMatchObject({ resultCode: 'run', model: { helpId: WANGS_HELP } })
  expect(await statusFor(li)).toEqual({ isFinish: 0, isSelf: 0, operate: Operate.join })

  // He is the last friend that the group needs, so this one call completes it.
  await li(Exam.ACTIVITY_HELP, { helpId: WANGS_HELP })

  // Both the new member and the one who was there before must get the package. Since they own it
  // now, neither may start another group for it.
  for (const member of [li, wang]) {
    expect((await member(Exam.GET_MATERIAL_BY_ID, { materialId: CRAM })).model!.hasBuy).toBe(true)
    expect(await member(Exam.ACTIVITY_CAN_START_HELP, { activityId: ACTIVITY })).toMatchObject({ resultCode: 'auth' })
  }
  // A user outside the group sees that it is finished, and is offered to start one instead of
  // joining.
  expect(await statusFor(han)).toEqual({ isFinish: 1, isSelf: 0, operate: Operate.start })
})

it.each([
  ['二建 知识集锦', 2],
  ['进度控制', 1],
  [' ', 0],
])('finds for "%s" %i materials', async (keyword, totalCount) => {
  // Only ids below 1013000 are counted, so matches among materials with higher ids do not change
  // the numbers. The filter runs on the first page of 10, so a match beyond it would be missed.
  expect((await service.as()(Exam.SEARCH_MATERIALS, { keyword, page: 1, limit: 10 })).model!.datas.filter(({ id }) => id < 1013000)).toHaveLength(totalCount)
})

it('keeps the first vote on a guide, and requires a reason for a vote against it', async () => {
  const li = service.as('lixiaolei')
  // A reason of spaces is empty once trimmed. The vote is refused and not stored, so the next one
  // is still the first.
  expect(await li(Exam.GUIDE_UP_DOWN, { guideId: 10101, updown: 'DOWN', demo: ' ' })).toMatchObject({ resultCode: 'PARAM_ERROR' })
  await li(Exam.GUIDE_UP_DOWN, { guideId: 10101, updown: 'UP' })
  // This vote has a reason and passes the checks, but the stored one stays.
  await li(Exam.GUIDE_UP_DOWN, { guideId: 10101, updown: 'DOWN', demo: '过时了' })

  expect((await li(Exam.GET_GUIDE_DETAIL, { guideCode: '10101' })).model!.examGuide!.updown).toBe('UP')
})
