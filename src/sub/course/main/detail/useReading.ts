/*
 * Decides where a study material is shown. `fetchAndRead` loads the material by its id and sends
 * users who have not bought it to the product page; otherwise it hands over to `read`, which
 * either sets `reading` or previews the file.
 */
import { shallowRef } from 'vue'
import { Exam } from '@/api'
import type { MaterialItem } from '@/api/material'
import { Pages } from '@/config/pages'
import { hideLoading, showLoading } from '@/shell/notice'
import { layer } from '@/utils/comm/core/layer'
import { previewFile } from '@/utils/comm/core/phoneTasks'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'

/** For a text, `materialUrl` is its HTML and not an address. */
export type Readable = MaterialItem & { materialUrl?: string }

export const openReader = ({ id }: MaterialItem) => route.toUrl(Pages.READER, { param: { id } })
export const openMaterialPage = ({ id }: MaterialItem) => route.toUrl(Pages.MATERIAL, { param: { id } })

/** Shows a text or a PDF below the video. Other files open in another app. */
export function useReading() {
  const reading = shallowRef<Readable>()

  function read(material: Readable) {
    const { materialAttr, materialUrl = '' } = material
    // The ending is searched anywhere in the address, so "a.pdf?x=1" counts as a PDF too. The
    // check is case-sensitive: "A.PDF" goes to the preview.
    if (materialAttr === 'txt' || materialUrl.includes('.pdf')) reading.value = material
    else void previewFile(materialUrl)
  }

  async function fetchAndRead({ id }: MaterialItem) {
    showLoading({ title: '加载中', mask: true })
    const { model: material, resultMsg } = await $req.post(Exam.GET_MATERIAL_BY_ID, { materialId: id })
    hideLoading()

    // Without a model there is no `hasBuy` to look at, so this case must come first.
    if (!material) layer.info(resultMsg || '系统繁忙，请稍后再试')
    else if (material.hasBuy) read(material)
    else route.toUrl(Pages.PRODUCT, { param: { mainId: id, orderType: 'Ebook' } })
  }

  return { reading, read, fetchAndRead }
}
