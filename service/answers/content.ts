/*
 * Looks up prepared content by its code and answers null, not a refusal, for a code without an
 * entry.
 */
import { Common } from '@/api'
import { addresses } from '../addresses'
import { answer } from '../answer'
import { contentByCode } from '../content/byCode'
import { configs } from '../content/configs'

answer(Common.GET_BY_CODE, (code, { origin }) => contentByCode(addresses(origin).home)[code] ?? null)

answer(Common.GET_CONFIG_BY_CODE, ({ code }) => code in configs ? { configJson: configs[code] } : null)
