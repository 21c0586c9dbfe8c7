/** Answers for the pages that sell banks. */
import { Exam, User } from '@/api'
import { findNamed } from '@/api/findNamed'
import { classByCode, classById, namesOfClass } from '../../content/catalogue'
import { namedRights } from '../../content/introduction'
import { practiceModes } from '../../content/practiceModes'
import { trialCard } from '../../content/products'
import { pageOf } from '../../database/paging'
import { answer } from '../../http/answer'
import { idsIn } from '../../http/protocol'
import { DAY, dateTime } from '../../time'
import { notForSale } from '../purchase/products'
import { rightsTo } from '../purchase/rights'
import { bankRow, bankSummary, packageRow } from './areaRows'
import { findPackage, packagesFor } from './packages'
import { ownsBank } from './permission'
import { bankId, banksOf, findBank, subjectsOnSale } from './product'

const packagesWithBank = (subjectId: number) => packagesFor(subjectId).filter(({ plan }) => plan.holds.bank)

answer(Exam.GET_AREA_DETAIL_BY_DAY, ({ tclassId, days }) => {
  const bank = findBank(bankId(tclassId, Number(days)))
  return bank ? { id: bank.id, summary: bankSummary(bank) } : {}
})

/** Tells whether the user has the bank only for the days of the trial card, and which package with courses to buy next. */
answer(Exam.TRY_AREA, ({ tclassId }, { user, db }) => {
  const held = rightsTo('bank', user, db).filter(({ productId }) => productId === Number(tclassId))
  const trial = held.at(-1)
  const isTrying = trial && held.every(({ addTime, until }) => until - addTime < (trialCard.days + 1) * DAY)
  const next = packagesWithBank(tclassId).find(({ plan }) => plan.holds.course)
  return isTrying ? { id: trial.id, areaName: trial.name, endTime: dateTime(trial.until), buyAreaId: next?.id } : null
})

/** All banks and packages with which people can buy the bank of a subject. The trial card is listed only if `mainId` is its id. */
answer(Exam.GET_NEW_ALL_BUY_AREA_DATA, ({ tclassId, mainId = 0, provinceCode }) => {
  const [bank, pack] = [findBank(mainId), findPackage(mainId)]
  const subjectId = bank?.subjectId ?? pack?.subjectIds[0] ?? Number(tclassId)
  const banks = new Set([...banksOf(subjectId), ...bank ? [bank] : []])
  const packages = new Set([...packagesWithBank(subjectId), ...pack ? [pack] : []])
  return [...[...banks].map(one => bankRow(one, provinceCode)), ...[...packages].map(one => packageRow(one, provinceCode))]
})

answer(Exam.GET_VIP_AREA_LIST, ({ classCode, tclassId, areaName, pageNum, pageSize }) => {
  const examId = classCode ? classByCode(classCode)?.id ?? tclassId : tclassId
  const banks = subjectsOnSale(examId).flatMap(subjectId => banksOf(subjectId).toReversed()).map(bank => bankRow(bank))
  return pageOf(areaName ? findNamed(banks, areaName, bank => [bank.areaName, ...namesOfClass(bank.tclassId!)]) : banks, pageNum, pageSize)
})

/** A bank with two lists in one: packages to buy instead of it (`isKs` 1), and banks of other subjects to add (`isKs` 0). */
answer(Exam.GET_VIP_DETAIL, ({ id }) => {
  const bank = findBank(id) ?? notForSale()
  const others = subjectsOnSale(bank.subjectId).filter(subjectId => subjectId !== bank.subjectId)
  const addOns = others.flatMap(subjectId => findBank(bankId(subjectId, bank.days)) ?? [])
  return {
    area: bankRow(bank),
    comb: [
      ...packagesWithBank(bank.subjectId).map(one => ({ ...packageRow(one), isKs: 1 })),
      ...addOns.map(one => ({ ...bankRow(one), isKs: 0 })),
    ],
  }
})

function subjectsOpenedBy(areaId: number): number[] {
  const bank = findBank(areaId)
  if (bank) return [bank.subjectId]
  return findPackage(areaId)?.contents.filter(({ kind }) => kind === 'bank').map(({ productId }) => productId) ?? []
}

answer(User.USER_TCLASS_NAMES_BY_AREA_IDS, ({ areaIds }, { user, db }) =>
  [...new Set(idsIn(areaIds).flatMap(subjectsOpenedBy))].filter(id => ownsBank(id, user, db)).map(id => classById(id)!.shortName))

/** The rights that users have without a purchase. They come from the same modes that open practice in the app. */
answer(Exam.GET_VIP_AUTHS, () => {
  const openTo = (isOpen: (mode: typeof practiceModes[number]) => boolean) => Object.fromEntries(
    Object.entries(namedRights).map(([name, code]) => [name, !code || practiceModes.some(mode => mode.code === code && isOpen(mode))]),
  )
  return {
    普通用户: openTo(({ free }) => free),
    ...practiceModes.some(({ limit }) => limit) && { 限免用户: openTo(({ free, limit }) => free || limit) },
  }
})
