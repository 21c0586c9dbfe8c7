import type { Account } from '@/api/user'
import { STOCK_AVATARS } from '@/api/user'
import { brand } from '@/config/brand'
import { siteConfig } from '@/config/siteConfig'

export const stockAvatars = Array.from({ length: STOCK_AVATARS }, (_, at) => `/avatar/${at}.png`)

/** The stock avatar that an account has or would get. For an account with a picture of its own, the first stock avatar. */
export const stockAvatarOf = ({ uid, headImg }: Pick<Account, 'uid' | 'headImg'>) => headImg
  ? stockAvatars.find(path => headImg.includes(path)) ?? stockAvatars[0]
  : stockAvatars[uid % stockAvatars.length]

export function avatarOf(account?: Account) {
  if (account?.headImg) return account.headImg
  return brand.hasStockAvatars && account?.uid ? stockAvatarOf(account) : brand.avatar
}

export const isSharedGuest = (userName?: string) => userName === siteConfig.guestName

export const shownName = (userName = '') => isSharedGuest(userName) ? '游客' : userName
