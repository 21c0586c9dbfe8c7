import { expect, it, vi } from 'vitest'
import type { AnswerEntry } from '@/api/attempt'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { reportProgress, sendProgress } from './unsentProgress'

it('keeps an attempt until the service has it, and takes back no answer that another phone has given meanwhile', async () => {
  const post = vi.spyOn($req, 'post').mockResolvedValueOnce({ resultCode: 'fails', resultMsg: '' }).mockResolvedValue({ resultCode: 'SUCCESS', resultMsg: '' })
  const [answered, open, marked]: AnswerEntry[] = [{ btid: 1, stid: 1, groupList: [['A']] }, { btid: 1, stid: 2, groupList: [] }, { btid: 1, stid: 3, groupList: [], isMark: 1 }]
  $cache.setUserInfo({ userId: 7, token: 'T' })
  expect(await reportProgress({ testId: 5, realTime: 60, answerList: [answered, open, marked] })).toBe(false)
  expect(await sendProgress()).toBe(true)
  expect(post).toHaveBeenLastCalledWith(expect.anything(), { testId: 5, realTime: 60, answerList: [answered, marked] })

  await sendProgress()
  expect(post).toHaveBeenCalledTimes(2)
})
