/*
 * Checks how searches are taken from several cards, how the list of cards is ordered and totalled,
 * and that users cannot see each other's cards. `cardsOf` and `countsOf` ask the service as a
 * named user, while the first test writes its order and its spent searches straight to the
 * database behind it.
 */
import { expect, it } from 'vitest'
import { Ask, User } from '@/api'
import type { CardUseQuery } from '@/api/searchCards'
import { useService } from '../../testService'
import { LI } from '../account/samples'
import { cardLine } from './cards'
import { sampleOrder } from './samples'
import { spendSearches } from './searchCounts'

const DAY_CARD = 133
const FIRST_PAGE = { pageNum: 1, pageSize: 20 }

const service = useService()

const cardsOf = async (name: string) => (await service.as(name)(Ask.MEMBER_LIST, FIRST_PAGE)).model!.datas

const countsOf = async (name: string, query: Partial<CardUseQuery>) =>
  (await service.as(name)(Ask.MEMBER_DETAIL, { ...FIRST_PAGE, type: 'all', ...query })).model!.datas.map(({ count }) => count)

it('takes the missing searches from the next card when one card has too few', async () => {
  sampleOrder('ST1', cardLine(DAY_CARD), LI, service.db, Date.now())
  spendSearches(9, { remark: '整页搜题' }, LI, service.db)
  // The bought card has 10 searches and 1 left after the first 9, so these 2 are split: 1 from it
  // and 1 from the gift, which falls from 5 to 4.
  spendSearches(2, { remark: '拍照搜题' }, LI, service.db)

  const [bought, gift] = await cardsOf('lixiaolei')
  expect([bought, gift]).toMatchObject([{ memberFrom: 'BUY', askCount: 0 }, { memberFrom: 'GIFT', askCount: 4 }])
  expect(await countsOf('lixiaolei', { memberId: bought.id })).toEqual([-1, -9, 10])
  expect(await countsOf('lixiaolei', { memberId: gift.id, type: 'minus' })).toEqual([-1])
  expect(await countsOf('lixiaolei', { type: 'plus' })).toEqual([10, 5])
})

it('lists valid cards first, and their searches add up to the user\'s total', async () => {
  const cards = await cardsOf('hanmeimei')
  const running = cards.filter(({ status }) => status === 'NORMAL')
  const { extraInfoMap } = await service.as('hanmeimei')(User.GET_USER_INFO, {})

  // Without an expired card in the samples, the check of the order below would prove nothing.
  expect(running.length).toBeLessThan(cards.length)
  expect(cards.slice(0, running.length)).toEqual(running)
  expect(running.reduce((sum, { askCount = 0 }) => sum + askCount, 0)).toBe(Number(extraInfoMap!.askCount))
})

it('does not show a card to other users', async () => {
  const [{ id: memberId }] = await cardsOf('hanmeimei')

  expect((await service.as('lixiaolei')(Ask.MEMBER_BY_ID, { memberId })).resultCode).toBe('CARD_ERROR')
  // The log is filtered by user, so another user's card gives an empty list and not an error.
  expect(await countsOf('lixiaolei', { memberId })).toEqual([])
})
