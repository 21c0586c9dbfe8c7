import { and, count, eq, inArray, max } from 'drizzle-orm'
import { User } from '@/api'
import type { AppMessage } from '@/api/user'
import { answer } from '../../http/answer'
import { dateTime } from '../../time'
import { messages } from './tables'

const shown = ({ id, msgGroup, content, clickUri, isRead, addTime }: typeof messages.$inferSelect): AppMessage =>
  ({ id, msgGroup, content, clickUri: clickUri ?? undefined, isRead: isRead ? 'Y' : 'N', createTime: dateTime(addTime) })

answer(User.GET_APP_USER_GROUP_MSG_INFO, ({ isRead }, { user, db }) => {
  const own = eq(messages.uid, user.uid)
  const asked = and(own, isRead ? eq(messages.isRead, isRead === 'Y') : undefined)
  const latestIds = db.select({ id: max(messages.id) }).from(messages).where(asked).groupBy(messages.msgGroup)
  const latest = db.select().from(messages).where(inArray(messages.id, latestIds)).all()
  const unread = db.select({ group: messages.msgGroup, rows: count() }).from(messages)
    .where(and(own, eq(messages.isRead, false)))
    .groupBy(messages.msgGroup)
    .all()
  return {
    lastMsgMap: Object.fromEntries(latest.map(message => [message.msgGroup, shown(message)])),
    noReadMap: Object.fromEntries(unread.map(({ group, rows }) => [group, rows])),
  }
})
