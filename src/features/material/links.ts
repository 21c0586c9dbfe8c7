import { Exam } from '@/api'
import type { MaterialItem } from '@/api/material'
import { useBusy } from '@/composables/useBusy'
import { Pages } from '@/config/pages'
import { addQuery } from '@/shell/address'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'

/** The `sourcePage` of a list that shows which materials the user has studied. */
export const STUDY_LIST = 'docList'

/** The page for materials of any kind. */
export const detailAddress = (id: number) => addQuery(Pages.MATERIAL, { id })

/** A text has a page of its own. */
export const materialAddress = ({ id, materialAttr }: Pick<MaterialItem, 'id' | 'materialAttr'>, sourcePage?: string) =>
  materialAttr === 'txt' ? addQuery(Pages.TEXT_MATERIAL, { sourcePage, id }) : detailAddress(id)

export const helpAddress = (actConfId: number) => addQuery(Pages.MATERIAL_GROUP, { actConfId })

/** The help that a reply names: a new one by its id, a running one in a record. */
export const helpIdOf = (model?: boolean | number | { helpId: number } | null) => Number(typeof model === 'object' ? model?.helpId : model)

/** Opens a package that friends help to get: its offer, the user's running group, or the materials that they have won. */
export const useOpenActivity = () => useBusy(async (id: number) => {
  if (!$cache.isLoginSync(true)) return

  const { resultCode, resultMsg, model } = await $req.post(Exam.ACTIVITY_CAN_START_HELP, { activityId: id })
  if (resultCode === 'SUCCESS' && model) route.toUrl(Pages.MATERIAL_PACKAGE, { param: { id } })
  else if (resultCode === 'run') route.toUrl(helpAddress(helpIdOf(model)))
  else if (resultCode === 'auth') route.toUrl(Pages.MY_MATERIALS)
  else layer.info(resultMsg || '系统繁忙')
}).run
