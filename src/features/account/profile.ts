import type { Account } from '@/api/user'
import { brand } from '@/config/brand'
import { siteConfig } from '@/config/siteConfig'

export const STOCK_AVATARS = Array.from({ length: 30 }, (_, at) => `/avatar/${at}.png`)

/** The stock picture that somebody has, or would be given; the first for a picture of their own. */
export const stockAvatarOf = ({ uid, headImg }: Pick<Account, 'uid' | 'headImg'>) => headImg
  ? STOCK_AVATARS.find(path => headImg.includes(path)) ?? STOCK_AVATARS[0]
  : STOCK_AVATARS[uid % STOCK_AVATARS.length]

export function avatarOf(account?: Account) {
  if (account?.headImg) return account.headImg
  return brand.hasStockAvatars && account?.uid ? stockAvatarOf(account) : brand.avatar
}

export const isSharedGuest = (userName?: string) => userName === siteConfig.guestName

export const shownName = (userName = '') => isSharedGuest(userName) ? '游客' : userName
