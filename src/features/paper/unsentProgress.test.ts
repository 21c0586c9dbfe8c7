/*
 * Checks the stored queue of unsent steps by replacing `$req.post` and looking at which bodies
 * reach it, and in which order. A login is simulated by writing user info into `$cache`. No hook
 * here empties the queue, so each test has to end with the steps of user 7 sent, or the next test
 * would post them.
 */
import { expect, it, vi } from 'vitest'
import type { TestSubmission } from '@/api/attempt'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { sittingOf } from './sitting'
import { reportProgress, sendProgress } from './unsentProgress'
import { useHandIn } from './useHandIn'

const replies = (...codes: string[]) => {
  // The spy is shared by the tests, so the reset drops earlier calls and unused replies. Once the
  // given codes are used up, posts succeed.
  const post = vi.spyOn($req, 'post').mockReset().mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '' })
  codes.forEach(resultCode => post.mockResolvedValueOnce({ resultCode, resultMsg: '' }))
  return post
}

it('keeps an attempt until the service has received it', async () => {
  const post = replies('fails')
  const attempt = { testId: 5, realTime: 60, answerList: [{ btid: 1, stid: 1, groupList: [['A']] }] }
  $cache.setUserInfo({ userId: 7, token: 'T' })
  expect(await reportProgress({ ...attempt, work: {} })).toBe(false)
  expect(await sendProgress()).toBe(true)
  expect(post).toHaveBeenLastCalledWith(expect.anything(), attempt)

  post.mockClear()
  await sendProgress()
  expect(post).not.toHaveBeenCalled()
})

it('sends each step only once, and goes on to the next step after a refusal', async () => {
  const post = replies('ERROR')
  $cache.setUserInfo({ userId: 7, token: 'T' })
  // All three calls run before any reply comes in. Step 5 is then already posted, while 6 and 7
  // join the queue, which the same run reads again after each reply.
  const steps = [5, 6, 7].map(stid => reportProgress({ tclassId: 1011, stid }))
  expect(await Promise.all([...steps, sendProgress()])).toEqual([true, true, true, true])
  expect(post.mock.calls.map(([, step]) => step)).toMatchObject([{ stid: 5 }, { stid: 6 }, { stid: 7 }])
})

it('keeps the other steps for the next login of their user when another user logs in meanwhile', async () => {
  const post = replies()
  const sent = () => post.mock.calls.map(([, step]) => step)
  $cache.setUserInfo({ userId: 7, token: 'T' })
  const steps = [5, 6].map(stid => reportProgress({ tclassId: 1011, stid }))
  // Step 5 is already on its way here. Its reply removes it from the queue of user 7, and the run
  // then stops before step 6.
  $cache.setUserInfo({ userId: 8, token: 'U' })
  await Promise.all(steps)
  expect(sent()).toMatchObject([{ stid: 5 }])

  $cache.setUserInfo({ userId: 7, token: 'T' })
  await sendProgress()
  expect(sent()).toMatchObject([{ stid: 5 }, { stid: 6 }])
})

it('keeps an attempt for its user when another user logs in before all its requests are sent', async () => {
  const post = replies()
  const attempt = { testId: 5, realTime: 60, answerList: [{ btid: 1, stid: 1, groupList: [['A']] }] }
  $cache.setUserInfo({ userId: 7, token: 'T' })
  const saving = reportProgress({ ...attempt, work: {} })
  $cache.setUserInfo({ userId: 8, token: 'U' })
  expect(await saving).toBe(false)
  expect(post).not.toHaveBeenCalledWith(expect.anything(), attempt)

  $cache.setUserInfo({ userId: 7, token: 'T' })
  await sendProgress()
  expect(post).toHaveBeenLastCalledWith(expect.anything(), attempt)
})

it('sends the waiting answers of a test before its newer ones, which they would otherwise replace, and leaves out those between', async () => {
  const post = replies('fails')
  const sent = () => post.mock.calls.flatMap(([, body]) => (body as Partial<TestSubmission>).answerList ?? []).map(({ groupList }) => groupList[0][0])
  const progress = (letter: string) => ({ testId: 5, realTime: 60, answerList: [{ btid: 1, stid: 1, groupList: [[letter]] }], work: {} })
  $cache.setUserInfo({ userId: 7, token: 'T' })
  await reportProgress(progress('A'))
  await useHandIn(sittingOf({}), () => progress('B')).handIn()
  // Posts nothing, because the hand-in has sent A before B. An A still waiting would arrive last
  // and replace B.
  await sendProgress()
  expect(sent()).toEqual(['A', 'B'])

  // C is first in the queue and may be on its way, so it stays, while E replaces the waiting D. If
  // E replaced C too, the reply for C would remove E unsent.
  await Promise.all(['C', 'D', 'E'].map(letter => reportProgress(progress(letter))))
  expect(sent()).toEqual(['A', 'B', 'C', 'E'])
})
