import { Exam } from '@/api'
import type { MaterialItem } from '@/api/material'
import { useBusy } from '@/composables/useBusy'
import { Pages } from '@/config/pages'
import { addQuery } from '@/shell/address'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'

/** The `sourcePage` in links from a list that shows which materials the user has studied. */
export const STUDY_LIST = 'docList'

/** The page for materials of any kind. */
export const detailAddress = (id: number) => addQuery(Pages.MATERIAL, { id })

/** Text materials open on their own page, all other materials on the common one. */
export const materialAddress = ({ id, materialAttr }: Pick<MaterialItem, 'id' | 'materialAttr'>, sourcePage?: string) =>
  materialAttr === 'txt' ? addQuery(Pages.TEXT_MATERIAL, { sourcePage, id }) : detailAddress(id)

export const helpAddress = (actConfId: number) => addQuery(Pages.MATERIAL_GROUP, { actConfId })

/** The id of a group of helping friends. For a new group, the reply is the id itself; for a running group, it is a record. */
export const helpIdOf = (model?: boolean | number | { helpId: number } | null) => Number(typeof model === 'object' ? model?.helpId : model)

/** Opens a package that is free with the help of friends: its offer, the user's running group, or the materials if the user has them. */
export const useOpenActivity = () => useBusy(async (id: number) => {
  const page = route.getHistoryPage()
  if (!$cache.isLoginSync(true)) return

  const { resultCode, resultMsg, model } = await $req.post(Exam.ACTIVITY_CAN_START_HELP, { activityId: id })
  if (route.getHistoryPage() !== page) return

  if (resultCode === 'SUCCESS' && model) route.toUrl(Pages.MATERIAL_PACKAGE, { param: { id } })
  else if (resultCode === 'run') route.toUrl(helpAddress(helpIdOf(model)))
  else if (resultCode === 'auth') route.toUrl(Pages.MY_MATERIALS)
  else layer.info(resultMsg || '系统繁忙')
}).run
