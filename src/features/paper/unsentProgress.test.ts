import { expect, it, vi } from 'vitest'
import type { AnswerEntry } from '@/api/attempt'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { unsavedTest } from './unsavedTest'
import { reportProgress, sendProgress } from './unsentProgress'

it('keeps an attempt until the service has it, and takes back no answer that another phone has given meanwhile', async () => {
  const post = vi.spyOn($req, 'post').mockResolvedValueOnce({ resultCode: 'fails', resultMsg: '' }).mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '' })
  const [untouched, ...touched]: AnswerEntry[] = [{}, { groupList: [['A']] }, { isMark: 1 } as const, { isOpen: 1 } as const]
    .map((entry, stid) => ({ btid: 1, stid, groupList: [], ...entry }))
  $cache.setUserInfo({ userId: 7, token: 'T' })
  expect(await reportProgress({ testId: 5, realTime: 60, answerList: [untouched, ...touched] })).toBe(false)
  expect(await sendProgress()).toBe(true)
  expect(post).toHaveBeenLastCalledWith(expect.anything(), { testId: 5, realTime: 60, answerList: touched })

  await sendProgress()
  expect(post).toHaveBeenCalledTimes(2)
})

it('has the service save what the phone has no room for, and then keeps no older answers that would undo it', async () => {
  const post = vi.spyOn($req, 'post').mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '' })
  const stepTo = (answer: string) => unsavedTest.keep({
    sitting: 'paper',
    userId: 7,
    work: { 1: { answer: [answer], hasAnswer: true, isMark: false } },
    submission: { testId: 5, realTime: 60, answerList: [{ btid: 1, stid: 1, groupList: [[answer]] }] },
  })
  $cache.setUserInfo({ userId: 7, token: 'T' })
  await stepTo('A')
  vi.spyOn(console, 'error').mockReturnValue()
  vi.spyOn(Storage.prototype, 'setItem').mockImplementationOnce(() => {
    throw new Error('full')
  })
  await stepTo('B')
  expect(post).toHaveBeenLastCalledWith(expect.anything(), expect.objectContaining({ answerList: [expect.objectContaining({ groupList: [['B']] })] }))
  expect(unsavedTest.read()).toMatchObject({ sitting: 'paper', submission: { testId: 5, answerList: [] } })
})
