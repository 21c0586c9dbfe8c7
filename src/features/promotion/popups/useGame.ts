import { ref, shallowRef, watch } from 'vue'
import { Coupon, GAME, User } from '@/api'
import type { GamePicture } from '@/api/popups'
import { latestOnly } from '@/composables/latestOnly'
import { siteConfig } from '@/config/siteConfig'
import type { BankVisit } from '@/features/bank/useBankVisit'
import { usePage } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import { fetchPictures, tellOfClaims } from './pictures'

const BETWEEN_CLAIMS = 300

async function fetchPicture() {
  const pictures = await fetchPictures<GamePicture>($cache.getSystemInfo().isIos ? 'jfc_levelAdvImg' : 'jfc_homeAdvImg')
  const found = pictures.find(({ isShow }) => isShow === 1)
  return found?.imgUrl ? found : undefined
}

async function hasLevelGame(tclassId: number) {
  const game = await $req.getData(GAME.DETAIL, { tclassId, operateType: 'question' })
  return !!game?.id && game.isValid === 1
}

/** Returns true at most once in 24 hours. */
function takeDailyTurn(): boolean {
  const now = new Date()
  if (Number($cache.getStorageSync('Game.GAME_AD_POP')) > now.getTime()) return false

  $cache.setStorageSync('Game.GAME_AD_POP', now.setDate(now.getDate() + 1))
  return true
}

function noteGameChannel() {
  const known = $cache.getStorageSync<{ installChannel?: string }>('Comm.CHANNEL_INFO')
  if (!known || !known.installChannel) $cache.setChannelInfo({ ofcuid: siteConfig.gameChannel })
}

/** The picture for the subject's level game, a gift or a link. Checked again after a change of subject and after a refresh. */
export function useGame(visit: () => BankVisit) {
  const page = usePage()
  const picture = shallowRef<GamePicture>()
  const isShown = ref(false)
  const isOpenGame = ref(false)
  const close = () => isShown.value = false
  const asking = latestOnly()

  async function look({ examClass, userId }: BankVisit) {
    const isOvertaken = asking.begin()
    const found = picture.value ?? await fetchPicture()
    if (!found || isOvertaken()) return

    picture.value = found
    const asksForGift = found.type === 'coupon' && userId !== undefined
    const [hasGame, hasGift] = await Promise.all([
      isOpenGame.value || hasLevelGame(examClass.tid),
      asksForGift && $req.getData(Coupon.CHECK_SHOW_USER_COUPON, { couponId: found.couponIds?.[0] ?? 0 }),
    ])
    if (isOvertaken()) return

    isOpenGame.value = hasGame
    if (asksForGift) isShown.value = !!hasGift
    else if (hasGame || found.type !== 'levelGame') isShown.value ||= takeDailyTurn()
  }

  watch(visit, (now, before) => {
    const isNewSubject = !before || now.news.has('subject')
    if (isNewSubject) {
      isOpenGame.value = false
      close()
    }
    if (isNewSubject || now.news.has('refresh')) void look(now)
  }, { immediate: true })

  /** If the user has not received all coupons of the gift, the picture is shown again. */
  async function claim({ couponIds = [], url }: GamePicture) {
    const replies = await Promise.all(couponIds.map(async (couponId, at) => {
      await new Promise<void>(resolve => page.after((at + 1) * BETWEEN_CLAIMS, resolve))
      return $req.post(User.GET_COUPON, { couponId })
    }))
    if (replies.length && !tellOfClaims(replies, url, page)) isShown.value = true
  }

  function open() {
    const tapped = picture.value!
    if (!isShown.value) return // a second tap, while the picture fades out
    if (tapped.isLogin === 1 && !$cache.isLoginSync(true)) {
      if (tapped.type === 'levelGame') noteGameChannel()
      return
    }
    close()
    if (tapped.type === 'coupon') void claim(tapped)
    else route.toUrl(tapped.url)
  }

  return { picture, isShown, isOpenGame, open, close }
}
