// @vitest-environment node
import { expect, it } from 'vitest'
import { Ask } from '@/api'
import { aiAnswers } from '../../content/aiAnswers'
import { useService } from '../../testService'
import { logIn } from './logins'
import { FROZEN, personCalled } from './people'

/**
 * Checks that a frozen account can neither buy a search card nor get an AI answer. Both tests rely
 * on zhangwei being frozen in the data that the service starts with.
 */
const service = useService()

it('sells no search card to a frozen account', async () => {
  const card = { centerAskId: '', siteAskId: '', couponId: '', payMethod: 'WXH5', productId: 136 } as const
  expect(await service.as('zhangwei')(Ask.SUBMIT, card)).toMatchObject({ resultCode: 'FROZEN_ERROR' })
})

it('shows a frozen account the reason instead of the AI\'s answer', async () => {
  const { token } = logIn(personCalled('zhangwei', service.db)!, service.db)
  // The title is a key of aiAnswers, so the question is one with a prepared answer.
  const body = JSON.stringify({ title: encodeURIComponent(Object.keys(aiAnswers)[0]), isRepeat: 0, questionId: 0 })
  const stream = await (await fetch(`${service.url}/service/ai/api/submitAiAskForApp`, { method: 'POST', headers: { token }, body })).text()
  // Each data line carries base64 of a JSON event. The text may be spread over several events, so
  // their contents are joined before the comparison.
  const events = [...stream.matchAll(/^data:(.+)$/gm)].map(([, data]) => JSON.parse(Buffer.from(data, 'base64').toString()))
  expect(events.map(({ content }) => content).join('')).toBe(FROZEN)
})
