import { Common } from '@/api'
import { useFetched } from '@/composables/useFetched'
import { readJson } from '@/features/question/questionView'
import { onShow } from '@/shell/page'
import { $req } from '@/utils/comm/core/request'

/** Loads a JSON setting of the service. The model is undefined while the setting is loading, and if it is not valid JSON. */
export function useConfig<Value>(code: string) {
  const config = useFetched(async () => {
    const reply = await $req.getData(Common.GET_CONFIG_BY_CODE, { code })
    return reply && readJson<Value>(reply.configJson)
  })
  onShow(() => config.model.value ?? config.load())
  return config
}
