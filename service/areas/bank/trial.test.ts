import { expect, it } from 'vitest'
import { Exam } from '@/api'
import { trialCard } from '../../content/products'
import { useService } from '../../testService'
import { LI } from '../account/samples'
import { grant } from '../purchase/rights'
import { bankId, bankLine, banksOf } from './product'

const SUBJECT = 1011

const service = useService()

it('reports a trial until the bank is bought', async () => {
  const trial = async () => (await service.as(LI.userName)(Exam.TRY_AREA, { tclassId: SUBJECT })).model
  expect(await trial()).toBeNull()

  grant(bankLine(bankId(SUBJECT, trialCard.days)), LI, service.db)
  expect(await trial()).toMatchObject({ areaName: '施工管理题库', buyAreaId: 1011901 })

  grant(bankLine(banksOf(SUBJECT)[0].id), LI, service.db)
  expect(await trial()).toBeNull()
})
