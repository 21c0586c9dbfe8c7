/** Groups of friends that unlock a prize for all members. Each area says which of its products can be a prize. */
import { and, countDistinct, eq, isNull } from 'drizzle-orm'
import { Exam } from '@/api'
import type { HelpActivity } from '@/api/help'
import { Operate } from '@/api/help'
import { maskPerson } from '@/api/masks'
import type { Db } from '../../database/connection'
import { answer, refuse } from '../../http/answer'
import { dateTime } from '../../time'
import type { Somebody } from '../account/tables'
import { people } from '../account/tables'
import { grant } from '../purchase/rights'
import type { Item } from '../purchase/tables'
import type { Help } from './tables'
import { helpMembers, helps } from './tables'

interface HelpOffer {
  /** The number of members that the group needs, including the user who starts it. */
  places: number
  /** The product that each member gets. */
  prize: Item
  isOwnedBy: (person: Somebody, db: Db) => boolean
}

const offers = new Map<string, (activityId: number) => HelpOffer | undefined>()

/** Registers the prizes of one type of groups. The empty type is for requests without a type. */
export const offerHelp = (helpType: string, offer: (activityId: number) => HelpOffer | undefined) => offers.set(helpType, offer)

const offerOf = ({ helpType = '', activityId }: HelpActivity) =>
  offers.get(helpType)?.(Number(activityId)) ?? refuse('NOT_FOUND', '活动不存在或已结束')

const ofActivity = ({ helpType = '', activityId }: HelpActivity) => and(eq(helps.helpType, helpType), eq(helps.activityId, Number(activityId)))

export const helpOf = (helpId: number, db: Db) =>
  db.select().from(helps).where(eq(helps.id, Number(helpId))).get() ?? refuse('NOT_FOUND', '该队伍不存在')

const membersOf = ({ id }: Help, db: Db) => db.select({ uid: people.uid, userName: people.userName, headImg: people.headImg })
  .from(helpMembers)
  .innerJoin(people, eq(people.uid, helpMembers.uid))
  .where(eq(helpMembers.helpId, id))
  .orderBy(helpMembers.id)
  .all()

/** The group that the person has started, if it is not complete yet. */
export const runningHelp = (activity: HelpActivity, { uid }: Somebody, db: Db) =>
  db.select().from(helps).where(and(eq(helps.uid, uid), ofActivity(activity), isNull(helps.endTime))).get()

const participantsOf = (activity: HelpActivity, db: Db) => db.select({ people: countDistinct(helpMembers.uid) })
  .from(helps)
  .innerJoin(helpMembers, eq(helpMembers.helpId, helps.id))
  .where(ofActivity(activity))
  .get()!.people

/** Adds a person to a group. For a member, nothing changes. The last member to join unlocks the prize for all. */
function join(help: Help, { uid }: Somebody, db: Db) {
  const earlier = membersOf(help, db)
  if (earlier.some(member => member.uid === uid)) return
  if (help.endTime) refuse('FULL', '该队伍已满员')

  db.insert(helpMembers).values({ uid, helpId: help.id }).run()
  const { places, prize } = offerOf(help)
  if (earlier.length + 1 < places) return

  db.update(helps).set({ endTime: Date.now() }).where(eq(helps.id, help.id)).run()
  for (const member of [...earlier, { uid }]) grant(prize, member, db)
}

answer(Exam.CHECK_HELP_AUTH, (activity, { user, db }) =>
  offerOf(activity).isOwnedBy(user, db) || refuse('PERMISSION_ERROR', '组队成功后即可解锁'))

answer(Exam.ACTIVITY_START_HELP, ({ helpType = '', activityId = 0 }, { user, db, envelope }) => {
  const activity = { helpType, activityId }
  if (offerOf(activity).isOwnedBy(user, db)) refuse('auth', '您已解锁，无需组队')

  const running = runningHelp(activity, user, db)
  const help = running ?? db.insert(helps).values({ uid: user.uid, ...activity }).returning().get()
  join(help, user, db)
  envelope.extraInfoMap = { total: String(participantsOf(activity, db)) }
  if (running) envelope.resultCode = 'run'
  return running ? { helpId: help.id } : help.id
})

answer(Exam.ACTIVITY_HELP, ({ helpId }, { user, db }) => join(helpOf(helpId, db), user, db))

answer(Exam.ACTIVITY_HELP_DETAIL, ({ helpId }, { visitor, db }) => {
  const help = helpOf(helpId, db)
  const members = membersOf(help, db)
  const helpCount = help.endTime ? 0 : offerOf(help).places - members.length
  const outsiderMay = help.endTime ? Operate.start : Operate.join
  const operate = members.some(({ uid }) => uid === visitor?.uid) ? Operate.member : outsiderMay
  return {
    detail: { helpId: help.id, activityId: help.activityId, helpCount, createTime: dateTime(help.addTime), startedAt: help.addTime },
    status: { isFinish: help.endTime ? 1 : 0, isSelf: help.uid === visitor?.uid ? 1 : 0, operate },
    helpList: members.map(({ userName, headImg }) => ({ username: maskPerson(userName), userImg: headImg ?? '' })),
  }
})
