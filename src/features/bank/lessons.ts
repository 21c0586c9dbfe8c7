import type { ChapterNode, CourseItem } from '@/api/course'
import { SUB_ACCOUNT } from '@/api/course'
import { Pages } from '@/config/pages'
import { addQuery } from '@/shell/address'

export const isOnSale = ({ platId }: CourseItem) => platId !== SUB_ACCOUNT

export const courseAddress = ({ id }: CourseItem, chapterId?: number) => addQuery(Pages.COURSE, { id, chapterId })

/** "wechat": it can be tried once the user has added customer service there. */
export type LessonState = 'open' | 'wechat' | 'locked'

/** On its course's page an open lesson also tells how far the user is. */
export type LessonMark = LessonState | 'playing' | 'last' | 'studied'

export function lessonState({ tryPlay, kefuTryPlay }: ChapterNode, isBought: boolean, hasWeChat: boolean): LessonState {
  if (isBought) return 'open'
  if (tryPlay !== 'Y') return 'locked'
  return kefuTryPlay === 'Y' && !hasWeChat ? 'wechat' : 'open'
}
