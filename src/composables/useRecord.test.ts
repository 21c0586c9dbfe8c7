/*
 * Loads a record successfully, then feeds a second reply through the same `load` and checks what
 * remains of the record and which refusal is reported.
 */
import { expect, it } from 'vitest'
import type { Envelope } from '@/api/endpoint'
import { useRecord } from './useRecord'

const reply = (resultCode: string, resultMsg = '', model?: string): Envelope<string> => ({ resultCode, resultMsg, model })

// Only `fails` leaves the old record in place. A success without a record gets the fixed text,
// because the service's own "成功" would mislead as a reason.
it.each([
  ['a lost connection keeps the record', reply('fails', '当前网络不可用'), 'parcel', undefined],
  ['a refusal removes the record', reply('NOT_FOUND', '订单不存在'), undefined, { kind: 'gone', message: '订单不存在' }],
  ['a success without a record counts as a refusal', reply('SUCCESS', '成功'), undefined, { kind: 'gone', message: '内容不存在或已下架' }],
  ['an expired login hides the record', reply('NOT_LOGIN'), undefined, { kind: 'needsLogin' }],
])('when a record is loaded again, %s', async (_, second, kept, refused) => {
  const { model, status, refusal, load } = useRecord(async (answer: Envelope<string>) => answer)

  expect([await load(reply('SUCCESS', '', 'parcel')), await load(second)]).toEqual([true, false])
  expect([model.value, status.value, refusal.value]).toEqual([kept, 'fail', refused])
})
