import { expect, it } from 'vitest'
import { OUTSIDE_QUESTION } from '@/api/ask'
import { questionsOf } from '../../content/pool'
import { useService } from '../../testService'

const service = useService()

it('sends the answer of a free question, but of no other', async () => {
  const modelOf = async (id: number) => (await (await fetch(`${service.url}/service/outside${OUTSIDE_QUESTION}?stId=${id}`)).json()).model
  const [free, ...others] = questionsOf(1011)
  expect(await modelOf(free.id)).toMatchObject({ shiti: { answerArray: [free.answers] } })
  expect(await modelOf(others.at(-1)!.id)).toBeUndefined()
})
