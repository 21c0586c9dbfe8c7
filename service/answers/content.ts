import { Common } from '@/api'
import { addresses } from '../addresses'
import { answer } from '../answer'
import { contentByCode } from '../content/byCode'

answer(Common.GET_BY_CODE, (code, { origin }) => contentByCode(addresses(origin).home)[code] ?? null)
