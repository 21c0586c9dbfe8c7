/*
 * Checks which answers are sent when another phone may have continued the same attempt. Each
 * submission posts twice: the first post fetches the newest sheet, and the second sends the merged
 * answers. The tests choose the reply to the first and inspect the arguments of the last.
 */
import { expect, it, vi } from 'vitest'
import { Exam } from '@/api'
import type { QuestionStub } from '@/api/attempt'
import { $req } from '@/utils/comm/core/request'
import type { Work } from './submitTest'
import { submitTest } from './submitTest'

const SUCCESS = { resultCode: 'SUCCESS', resultMsg: '' }
/**
 * No sheet contains the answer D, so it is sent only if the list of this phone is used unmerged.
 */
const OWN_LIST = [{ btid: 1, stid: 7, groupList: [['D']] }]

function submit(work: Work, sheet: object) {
  // Spying again on a spied method returns the same spy, so without the reset the calls of earlier
  // submissions would still be counted.
  const post = vi.spyOn($req, 'post').mockReset().mockResolvedValueOnce(sheet as never).mockResolvedValue(SUCCESS)
  return { post, reply: submitTest(Exam.FINISH, { testId: 5, realTime: 60, answerList: OWN_LIST, work }) }
}

/**
 * An empty choice still has an `answer` key, so merging it overwrites the other phone's answer
 * instead of leaving it.
 */
const choice = (answer: string[]) => ({ answer, hasAnswer: answer.length > 0 })

// The letters A and C from the service are joined to "AC" before the changes of this phone are
// merged in. That is why they form one group, while the same letters chosen here stay two groups.
it.each<[string, Partial<QuestionStub>, Work[number] | undefined, object]>([
  ['an answer of the other phone', { myAnswer: ['B'] }, undefined, { groupList: [['B']] }],
  ['an answer of this phone in place of the other one', { myAnswer: ['B'] }, choice(['C']), { groupList: [['C']] }],
  ['no answer if it was cleared on this phone', { myAnswer: ['B'], isMark: true }, choice([]), { groupList: [], isMark: 1 }],
  ['the answer of the other phone with the mark of this one', { myAnswer: ['B'] }, { isMark: true }, { groupList: [['B']], isMark: 1 }],
  ['letters that the service returns one by one as one group', { questionType: 1, myAnswer: ['A', 'C'] }, undefined, { groupList: [['A', 'C']] }],
  ['the letters of two groups that were chosen on this phone', { questionType: 1 }, choice(['A', 'C']), { groupList: [['A'], ['C']] }],
  ['the answer of this phone with the mark of the other one', { isMark: true }, choice(['C']), { groupList: [['C']], isMark: 1 }],
])('sends %s', async (_, stub, changes, entry) => {
  const smallItemList = [{ stid: 7, questionType: 0, ...stub }, { stid: 8, questionType: 0 }]
  const { post, reply } = submit(changes ? { 7: changes } : {}, { ...SUCCESS, model: { bigItemList: [{ btid: 1, title: '', smallItemList }] } })
  await reply
  // Question 8 has no answer on either phone, and is still sent with an empty list.
  const answerList = [{ btid: 1, stid: 7, ...entry }, { btid: 1, stid: 8, groupList: [] }]
  expect(post).toHaveBeenLastCalledWith(Exam.FINISH, { testId: 5, realTime: 60, answerList })
})

// The code `lock` counts as a reply but brings no model, so the phone's own list is sent. The code
// `fails` counts as no reply and is returned after a single post.
it('sends the list of this phone if the service refuses the newest answers, and nothing if it does not reply', async () => {
  const refused = submit({}, { resultCode: 'lock' })
  expect(await refused.reply).toEqual(SUCCESS)
  expect(refused.post).toHaveBeenLastCalledWith(Exam.FINISH, { testId: 5, realTime: 60, answerList: OWN_LIST })

  const lost = submit({}, { resultCode: 'fails' })
  expect(await lost.reply).toEqual({ resultCode: 'fails' })
  expect(lost.post).toHaveBeenCalledTimes(1)
})
