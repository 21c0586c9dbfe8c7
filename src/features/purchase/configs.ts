import { Common } from '@/api'
import { $req } from '@/utils/comm/core/request'

/** A setting of the service, as text. Empty if there is none or the request fails. */
export const fetchConfig = async (code: string) => (await $req.getData(Common.GET_CONFIG_BY_CODE, { code }))?.configJson ?? ''
