import { Common } from '@/api'
import { $req } from '@/utils/comm/core/request'

/** A setting of the service, as text; empty where it has none or does not answer. */
export const fetchConfig = async (code: string) => (await $req.getData(Common.GET_CONFIG_BY_CODE, { code }))?.configJson ?? ''
