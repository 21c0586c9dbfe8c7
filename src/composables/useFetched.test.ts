/*
 * Checks which replies `useFetched` accepts: late ones are dropped, failed ones keep the old
 * record, and those after the page has closed change nothing. Replies are resolved by hand where
 * their order matters.
 */
import { expect, it } from 'vitest'
import { effectScope } from 'vue'
import { useFetched } from './useFetched'

function answeredByHand() {
  const replies: ((model: string | null) => void)[] = []
  return { replies, ...useFetched(() => new Promise<string | null>(resolve => replies.push(resolve))) }
}

it('drops a reply when a later request has been answered', async () => {
  const { replies, model, load } = answeredByHand()
  const loads = Promise.all([load(), load()])
  // The second request is answered first, so the older reply arrives overtaken and its `load`
  // returns false.
  replies[1]('new')
  replies[0]('old')

  expect(await loads).toEqual([false, true])
  expect(model.value).toBe('new')
})

it('keeps the record when loading it again fails', async () => {
  const { replies, model, status, load } = answeredByHand()
  for (const reply of ['first', null]) {
    const loading = load()
    replies.pop()!(reply)
    await loading
  }

  expect([model.value, status.value]).toEqual(['first', 'fail'])
})

it('keeps the status "load" when the page closes before the reply', async () => {
  const page = effectScope()
  const { status, load } = page.run(() => useFetched(async () => 'record'))!
  const loading = load()
  // Stopping happens before the awaited reply is handled, so that reply already counts as dropped.
  page.stop()
  expect([await loading, status.value]).toEqual([false, 'load'])
})
