import { ref, shallowRef, watch } from 'vue'
import { Exam } from '@/api'
import type { PromotionPicture } from '@/api/popups'
import { isForExam, openInMiniProgram } from '@/components/busAd/ads'
import type { BankVisit } from '@/features/bank/useBankVisit'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import { $view } from '@/utils/comm/core/view'
import { fetchPictures } from './pictures'

async function pictureFor({ examClass, userId }: BankVisit) {
  const pictures = await fetchPictures<PromotionPicture>($view.getSiteAdCode('homeAdv'))
  const found = pictures.find(picture => picture.isOpen && isForExam(picture, Number(examClass.sid)))
  const isBought = found?.packId && userId !== undefined && await $req.getData(Exam.BUYED_AREA, { id: found.packId })
  return found?.imgUrl && !isBought ? found : undefined
}

/** The promotion picture for the chosen exam. It is shown once, and again after a change of exam. */
export function usePromotion(visit: () => BankVisit) {
  const picture = shallowRef<PromotionPicture>()
  const isShown = ref(false)
  const close = () => isShown.value = false

  watch(visit, async (now, before) => {
    if (now.examClass.sid !== before?.examClass.sid) {
      picture.value = undefined
      close()
    }
    if (picture.value) return

    const found = await pictureFor(now)
    if (now !== visit()) return

    picture.value = found
    isShown.value = !!found
  }, { immediate: true })

  function open() {
    const { type, url } = picture.value!
    close()
    if (type === 'wxxcx' && url) openInMiniProgram(url)
    else route.toUrl(url)
  }

  return { picture, isShown, open, close }
}
