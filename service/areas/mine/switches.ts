/*
 * Reads and changes a user's choices about push messages and offers. A row is first written when a
 * user changes something; until then `switchesOf` supplies the defaults.
 */
import { eq } from 'drizzle-orm'
import { User } from '@/api'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { answer } from '../../http/answer'
import type { Somebody } from '../account/tables'
import { switches } from './tables'

type Switches = Omit<typeof switches.$inferSelect, 'uid'>

/**
 * These defaults must agree with those of the table, which fill the other column when `setSwitch`
 * inserts a first row.
 */
export const switchesOf = ({ uid }: Somebody, db: Db): Switches =>
  db.select().from(switches).where(eq(switches.uid, uid)).get() ?? { wantsPush: true, wantsOffers: false }

function setSwitch(set: Partial<Switches>, { user, db }: Call) {
  // On a conflict only the given switch is updated, so the other keeps its value.
  db.insert(switches).values({ uid: user.uid, ...set }).onConflictDoUpdate({ target: switches.uid, set }).run()
  return true
}

answer(User.GET_APP_SEND_STATE_IS_OPEN, (_, { user, db }) => switchesOf(user, db).wantsPush)

answer(User.USER_OPEN_APP_SEND_MSG, (_, call) => setSwitch({ wantsPush: true }, call))

answer(User.USER_CLOSE_APP_SEND_MSG, (_, call) => setSwitch({ wantsPush: false }, call))

answer(User.SET_RECEIVE_MKT, ({ receiveMkt }, call) => setSwitch({ wantsOffers: receiveMkt === 'Y' }, call))
