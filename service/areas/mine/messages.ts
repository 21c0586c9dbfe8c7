/*
 * Stores messages for users and answers the app's requests to summarise, list and mark them as
 * read. Other modules write through `tell`, and the three handlers read or update the same table
 * through the `messagesOf` filter, which ties every query to the requesting user.
 */
import { and, count, desc, eq, inArray } from 'drizzle-orm'
import { html } from 'hono/html'
import { User } from '@/api'
import type { AppMessage } from '@/api/user'
import type { Db } from '../../database/connection'
import { pageFrom } from '../../database/paging'
import { answer } from '../../http/answer'
import { dateTime } from '../../time'
import type { Somebody } from '../account/tables'
import { messages } from './tables'

type Message = typeof messages.$inferSelect

/** Sends a person a message, as plain text and not as HTML. */
export function tell({ uid }: Somebody, text: string, details: Partial<Pick<Message, 'msgGroup' | 'clickUri' | 'addTime'>>, db: Db) {
  // `html` escapes `text`, so a name with `<` in it stays text. `details` is spread last, so a
  // given `msgGroup` replaces 'sys'.
  db.insert(messages).values({ uid, msgGroup: 'sys', content: String(html`<p>${text}</p>`), ...details }).run()
}

/**
 * The id decides between messages with the same time, which keeps paging stable.
 */
const NEWEST_FIRST = [desc(messages.addTime), desc(messages.id)]

const shown = ({ id, msgGroup, content, clickUri, isRead, addTime }: Message): AppMessage =>
  ({ id, msgGroup, content, clickUri: clickUri ?? undefined, isRead: isRead ? 'Y' : 'N', createTime: dateTime(addTime) })

/**
 * A null or empty `isRead` selects read and unread messages alike; `and` skips the undefined
 * conditions.
 */
const messagesOf = ({ uid }: Somebody, isRead?: string | null, group?: string) => and(
  eq(messages.uid, uid),
  isRead ? eq(messages.isRead, isRead === 'Y') : undefined,
  group === undefined ? undefined : eq(messages.msgGroup, group),
)

const countByGroup = (person: Somebody, isRead: string | null, db: Db) =>
  db.select({ group: messages.msgGroup, rows: count() }).from(messages).where(messagesOf(person, isRead)).groupBy(messages.msgGroup).all()

answer(User.GET_APP_USER_GROUP_MSG_INFO, ({ isRead }, { user, db }) => {
  // The `!` holds because `group` comes from `countByGroup` with the same filter, so at least one
  // row matches.
  const latestIn = (group: string) => db.select().from(messages).where(messagesOf(user, isRead, group)).orderBy(...NEWEST_FIRST).limit(1).get()!
  return {
    lastMsgMap: Object.fromEntries(countByGroup(user, isRead, db).map(({ group }) => [group, shown(latestIn(group))])),
    noReadMap: Object.fromEntries(countByGroup(user, 'N', db).map(({ group, rows }) => [group, rows])),
  }
})

answer(User.GET_USER_APP_MSG_RECORDS, ({ group, isRead, pageNum, pageSize }, { user, db }) =>
  pageFrom(messages, { where: messagesOf(user, isRead, group), orderBy: NEWEST_FIRST, page: pageNum, size: pageSize, show: shown }, db))

answer(User.UPDATE_USER_MSG_READ, ({ group, idList }, { user, db }) => {
  // The ids come from the request, so the filter by user keeps other people's messages unchanged.
  db.update(messages).set({ isRead: true }).where(and(messagesOf(user, 'N', group), inArray(messages.id, idList.map(Number)))).run()
})
