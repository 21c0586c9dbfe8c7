import { expect, it } from 'vitest'
import { openQueue } from './queue'

it('runs one task of each person at a time, and refuses a person\'s tasks beyond the limit', async () => {
  const inTurn = openQueue(1, 3)
  const done: string[] = []
  const sent = ['a1', 'a2', 'a3', 'a4', 'b1', 'b2'].map(file => inTurn(file[0], async () => {
    await null
    done.push(file)
    if (file === 'a2') throw new Error('a damaged file')
  }))
  const ends = await Promise.allSettled(sent)
  expect(done).toEqual(['a1', 'b1', 'a2', 'b2', 'a3'])
  expect(ends.map(end => end.status === 'rejected' && end.reason)).toMatchObject([false, { message: 'a damaged file' }, false, { code: 'BUSY_ERROR' }, false, false])
})
