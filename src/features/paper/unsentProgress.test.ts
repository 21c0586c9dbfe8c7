import { expect, it, vi } from 'vitest'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { reportProgress, sendProgress } from './unsentProgress'

const replies = (...codes: string[]) => {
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
  const steps = [5, 6, 7].map(stid => reportProgress({ tclassId: 1011, stid }))
  expect(await Promise.all([...steps, sendProgress()])).toEqual([true, true, true, true])
  expect(post.mock.calls.map(([, step]) => step)).toMatchObject([{ stid: 5 }, { stid: 6 }, { stid: 7 }])
})
