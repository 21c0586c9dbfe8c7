import { expect, it } from 'vitest'
import { effectScope } from 'vue'
import { useFetched } from './useFetched'

function answeredByHand() {
  const replies: ((model: string | null) => void)[] = []
  return { replies, ...useFetched(() => new Promise<string | null>(resolve => replies.push(resolve))) }
}

it('drops a reply that a later request has overtaken', async () => {
  const { replies, model, load } = answeredByHand()
  const loads = Promise.all([load(), load()])
  replies[1]('new')
  replies[0]('old')

  expect(await loads).toEqual([false, true])
  expect(model.value).toBe('new')
})

it('keeps what it has when asking again fails', async () => {
  const { replies, model, status, load } = answeredByHand()
  for (const reply of ['first', null]) {
    const loading = load()
    replies.pop()!(reply)
    await loading
  }

  expect([model.value, status.value]).toEqual(['first', 'fail'])
})

it('does not look finished to who still waits when its page has ended', async () => {
  const page = effectScope()
  const { status, load } = page.run(() => useFetched(async () => 'record'))!
  const loading = load()
  page.stop()
  expect([await loading, status.value]).toEqual([false, 'load'])
})
