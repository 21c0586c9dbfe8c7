import { User } from '@/api'
import type { Dialog } from '@/utils/comm/core/dialog'
import { $req } from '@/utils/comm/core/request'

/** If the user already has some subjects of these areas, asks whether to buy anyway. Returns true if the purchase continues. */
export async function confirmOwned(areaIds: number[], dialog: Dialog): Promise<boolean> {
  const names = await $req.getData(User.USER_TCLASS_NAMES_BY_AREA_IDS, { areaIds: areaIds.join(',') })
  if (!names?.length) return true

  const content = `此题库中包含的${names.join('、')}分类已有权限，是否继续购买?`
  return await dialog.ask({ title: '温馨提示', content, confirmText: '继续购买' }) === 'confirm'
}
