import { reactive } from 'vue'
import { User, Xuebi, ZHIXUE } from '@/api'
import type { Account } from '@/api/user'
import { latestOnly } from '@/composables/latestOnly'
import { mineBrand } from '@/config/mineBrand'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

/** The user's account, and what the user owns. */
export interface Standing {
  account?: Account
  hasWeChat: boolean
  /** This and the next two fields are undefined until the service has replied, so that users are not offered a product that they own. */
  hasSearchCard?: boolean
  searchesLeft?: number
  ownsBank?: boolean
  ownsPackage: boolean
  /** Amount in fen. */
  coins: number
  unread: number
}

const NOBODY: Standing = {
  account: undefined,
  hasWeChat: false,
  hasSearchCard: false,
  searchesLeft: undefined,
  ownsBank: false,
  ownsPackage: false,
  coins: 0,
  unread: 0,
}

const UNTOLD: Partial<Standing> = { hasSearchCard: undefined, ownsBank: undefined }

/** Key of the record of what each user last owned. The tab opens with the same cards as before. */
const KNOWN = 'my_standing'

/** Requests a part of the data. If the request fails, the result is empty, and the old data stay. */
type Asker = () => Promise<Partial<Standing>>

const askProfile: Asker = async () => {
  const { model, extraInfoMap: { wxbind, isAskMember, askCount } = {} } = await $req.post(User.GET_USER_INFO)
  if (!model) return {}

  return { account: model, hasWeChat: wxbind === 'Y', hasSearchCard: String(isAskMember) === 'true', searchesLeft: Number(askCount ?? 0) }
}

const askBank: Asker = async () => {
  const subjectId = $cache.getExamClass(true)?.tid
  const { resultCode, model: banks } = await $req.post(User.AREA_LIST)
  return resultCode === 'SUCCESS' ? { ownsBank: !!banks?.some(({ tclassId }) => tclassId === subjectId) } : {}
}

const askCoins: Asker = async () => {
  const coins = await $req.getData(Xuebi.USER_BALANCE)
  return coins === null ? {} : { coins }
}

const askUnread: Asker = async () => {
  const news = await $req.getData(User.GET_APP_USER_GROUP_MSG_INFO, { isRead: 'N' })
  return news ? { unread: Object.values(news.noReadMap ?? {}).reduce<number>((sum, count) => sum + (Number(count) || 0), 0) } : {}
}

const askPackage: Asker = async () => {
  const tag = mineBrand.packageTag
  return { ownsPackage: !!tag && !!(await $req.getData(ZHIXUE.AI_GROUP_DETAIL, { tclassId: 0, tag }))?.endTime }
}

export function useStanding() {
  const standing = reactive({ ...NOBODY })
  let shownLogin: string | undefined
  const asking = latestOnly()

  /** After another user has logged in, removes the data of the former user. Stored data are shown until the service replies. */
  function followLogin() {
    const user = $cache.getUserInfo()
    if (user?.token === shownLogin) return

    shownLogin = user?.token
    asking.drop()
    Object.assign(standing, NOBODY)
    if (!user?.token) return

    const known = $cache.getStorageSync<Partial<Standing>>(KNOWN, { isUser: true }) || {}
    Object.assign(standing, UNTOLD, known, { account: { uid: user.userId, userName: user.userName } })
  }

  function keepName({ uid, userName }: Account) {
    $cache.setUserInfo({ ...$cache.getUserInfo(), userId: uid, userName })
  }

  async function loadData() {
    followLogin()
    if (!shownLogin) return

    const isOvertaken = asking.begin()
    await Promise.all([askProfile, askBank, askCoins, askUnread, askPackage].map(async (ask) => {
      const news = await ask()
      followLogin()
      if (isOvertaken()) return

      Object.assign(standing, news)
      if (news.account) keepName(news.account)
      const { hasSearchCard, searchesLeft, ownsBank } = standing
      $cache.setStorageSync(KNOWN, { hasSearchCard, searchesLeft, ownsBank }, { isUser: true })
    }))
  }

  return { standing, loadData }
}
