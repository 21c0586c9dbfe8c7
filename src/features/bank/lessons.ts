import type { ChapterNode, CourseItem } from '@/api/course'
import { SUB_ACCOUNT } from '@/api/course'
import { Pages } from '@/config/pages'
import { addQuery } from '@/shell/address'

export const isOnSale = ({ platId }: CourseItem) => platId !== SUB_ACCOUNT

export const courseAddress = ({ id }: CourseItem, chapterId?: number) => addQuery(Pages.COURSE, { id, chapterId })

/** "wechat": users can try the lesson after they have added customer service in WeChat. */
export type LessonState = 'open' | 'wechat' | 'locked'

/** On the page of a course, the mark of an open lesson also shows the user's progress. */
export type LessonMark = LessonState | 'playing' | 'last' | 'studied'

export function lessonState({ tryPlay, kefuTryPlay }: ChapterNode, isBought: boolean, hasWeChat: boolean): LessonState {
  if (isBought) return 'open'
  if (tryPlay !== 'Y') return 'locked'
  return kefuTryPlay === 'Y' && !hasWeChat ? 'wechat' : 'open'
}

/** The dialog that opens after a tap on a locked lesson. */
export const BUY_COURSE = { content: '没有体验次数，购买课程即可使用全部学习功能。', confirmText: '购买课程', payTipType: 'course' }
