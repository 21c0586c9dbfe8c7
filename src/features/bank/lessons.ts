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

/** What is asked at a lesson that is locked. */
export const BUY_COURSE = { content: '没有体验次数，购买课程即可使用全部学习功能。', confirmText: '购买课程', payTipType: 'course' }
