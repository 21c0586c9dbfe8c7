import type { PrivacyItem } from '@/api/appConfig'
import { maskCollectedPhone } from '@/api/masks'
import type { Account } from '@/api/user'

/** Whether an item concerns this kind of app on this kind of phone. */
export const passRow = ({ platforms, busTypes }: Partial<PrivacyItem>, os: string) =>
  (platforms?.includes(os) ?? true) && !!busTypes?.includes('teach')

/** The cells "信息内容" and "收集情况" of an item. Without the user's account, it is unknown whether the item has been collected. */
export function cellsOf({ title, contentType, content, contentDesc }: PrivacyItem, account?: Partial<Account>) {
  const isOwnData = contentType === 'api' && (content === 'phone' || content === 'userName' || content === 'headImg')
  if (!isOwnData) return { content, status: contentDesc || '—' }

  if (!account) return { content: title, status: '--' }

  const value = account[content]
  if (!value) return { content: title, status: '未收集' }
  return { content: { phone: maskCollectedPhone(value), userName: value, headImg: title }[content], status: '已收集' }
}
