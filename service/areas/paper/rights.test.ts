// @vitest-environment node
import { expect, it } from 'vitest'
import { Exam } from '@/api'
import { useService } from '../../testService'
import { personCalled } from '../account/people'
import { LI, QIAN } from '../account/samples'
import { smsCodes } from '../account/tables'

const service = useService()

/** Sends a code to a person's own phone, and enters it for the locked account. Returns whether the account is unlocked. */
async function unlockWithCodeOf({ userName, phone }: typeof LI | typeof QIAN) {
  await service.as(userName)(Exam.SEND_CODE_SMS, { phone })
  const { code } = service.rows(smsCodes).find(sent => sent.phone === phone)!
  await service.as(QIAN.userName)(Exam.CHECK_CODE_SMS, { phone, msgCode: code, type: 1 })
  return !personCalled(QIAN.userName, service.db)!.isLocked
}

it('unlocks an account only by its own phone', async () => {
  expect(await service.as(QIAN.userName)(Exam.SEND_CODE_SMS, { phone: LI.phone })).toMatchObject({ resultCode: 'PHONE_ERROR' })
  expect(await unlockWithCodeOf(LI)).toBe(false)
  expect(await unlockWithCodeOf(QIAN)).toBe(true)
})
