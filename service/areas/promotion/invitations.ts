/** Invitations and study groups. Everybody can be invited once. Then the inviter and the friend each get a gift. */
import { randomBytes } from 'node:crypto'
import { and, eq, gt } from 'drizzle-orm'
import { renderSVG } from 'uqr'
import { User } from '@/api'
import { maskPerson } from '@/api/masks'
import type { InvitationQuery, ParsedInvitation } from '@/api/promotion'
import { INVITED_PAGE } from '@/api/promotion'
import { classById, examOf } from '../../content/catalogue'
import { coupons, INVITED_COUPON, INVITER_COUPON } from '../../content/coupons'
import { MOST_INVITER_GIFTS, TEAM_DAYS } from '../../content/promotions'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { answer, answerSlowly, refuse, routes } from '../../http/answer'
import { daysAgo, HOUR } from '../../time'
import { personOf } from '../account/names'
import type { Somebody } from '../account/tables'
import { renewCoupon } from '../purchase/coupons'
import { grant } from '../purchase/rights'
import type { Invitation } from './tables'
import { invitations, invitees, inviterGifts } from './tables'

const LONGEST_NAME = 12
/** Time in ms after joining. Within this time, the code gets the same reply again, because the landing page sends it at every visit. */
const SAME_VISIT = HOUR

const discountOf = (couponId: number) => coupons.find(coupon => coupon.couponId === couponId)!.couponDiscount!

/** The user's invitation for a subject. It is made at the first request. An id that is not a subject, such as an own bank, counts as none. */
function invitationOf({ tclassId: asked = 0 }: InvitationQuery, { user: { uid }, db }: Call): Invitation {
  const subject = classById(asked)
  const tclassId = subject?.level === 3 ? subject.id : 0
  return db.select().from(invitations).where(and(eq(invitations.uid, uid), eq(invitations.tclassId, tclassId))).get()
    ?? db.insert(invitations).values({ invCode: `w_${randomBytes(6).toString('hex')}`, uid, tclassId }).returning().get()
}

function subjectOf({ tclassId }: Invitation) {
  const exam = examOf(tclassId)
  return exam && { tclassId, tclassName: classById(tclassId)!.shortName, examId: exam.id, examName: exam.shortName, days: TEAM_DAYS.member }
}

const landingOf = (invCode: string, origin: string) => `${origin}/#/${INVITED_PAGE}?scene=${encodeURIComponent(`invCode=${invCode}`)}`

answerSlowly(User.GET_INVITATION_CODE, async (query, call) => {
  const { invCode } = call.transaction(() => invitationOf(query, call))
  const { default: sharp } = await import('sharp')
  const picture = await sharp(Buffer.from(renderSVG(landingOf(invCode, call.origin), { border: 2 }))).png({ colours: 2 }).toBuffer()
  return { invCode, wxCodeImg: picture.toString('base64') }
})

/** Some brands share this web page. It leads the friend to the landing page. */
routes.get('/site/limitShare', c => c.redirect(landingOf(c.req.query('invCode') ?? '', c.var.call.origin)))

answer(User.GET_INVITATION_INFO, (query, call) => {
  const invitation = invitationOf(query, call)
  return {
    ...subjectOf(invitation),
    recommendDays: TEAM_DAYS.inviter,
    coupons: [{ discount: discountOf(INVITED_COUPON) }],
    recommendCoupons: [{ discount: discountOf(INVITER_COUPON) }],
    teamInfo: { name: invitation.teamName ?? '' },
  }
})

answer(User.SAVE_INVITATION_TEAM, (query, call) => {
  const { invCode, teamName: before } = invitationOf(query, call)
  const teamName = query.teamName.trim()
  if (!teamName || teamName.length > LONGEST_NAME) refuse('NAME_ERROR', `请输入小组名称，最多${LONGEST_NAME}个字`)
  if (before && before !== teamName) refuse('NAME_ERROR', '小组名称只能修改一次')

  call.db.update(invitations).set({ teamName }).where(eq(invitations.invCode, invCode)).run()
  return true
})

function reward({ tclassId }: Invitation, person: Somebody, couponId: number, days: number, db: Db) {
  renewCoupon(couponId, person, db)
  if (tclassId) grant({ kind: 'bank', productId: tclassId, name: `${classById(tclassId)!.shortName}题库（学习小组限免）`, days }, { uid: person.uid }, db)
}

function rewardInviter(invitation: Invitation, db: Db) {
  const { uid } = invitation
  const gifts = db.select().from(inviterGifts).where(and(eq(inviterGifts.uid, uid), gt(inviterGifts.addTime, daysAgo(365)))).all()
  if (gifts.length >= MOST_INVITER_GIFTS) return

  db.insert(inviterGifts).values({ uid }).run()
  reward(invitation, invitation, INVITER_COUPON, TEAM_DAYS.inviter, db)
}

/** Reading a code lets the user join. A guest without WeChat or a phone does not join, since anybody can make many guest accounts. */
answer(User.PARSE_INVITATION_CODE, ({ invCode }, { user, db }): ParsedInvitation => {
  const invitation = db.select().from(invitations).where(eq(invitations.invCode, String(invCode))).get()
    ?? refuse('NOT_FOUND', '邀请码不存在或已失效')
  const shown = { ...subjectOf(invitation), invUserName: maskPerson(personOf(invitation, db)!.userName), teamName: invitation.teamName ?? '' }
  if (invitation.uid === user.uid) return { ...shown, isMyself: 1 }

  const earlier = db.select().from(invitees).where(eq(invitees.uid, user.uid)).get()
  if (earlier && (earlier.invCode !== invCode || earlier.addTime < Date.now() - SAME_VISIT)) return { ...shown, isRepeat: 1 }

  const isGuest = !user.weChatId && !user.phone
  if (!earlier && !isGuest) {
    db.insert(invitees).values({ uid: user.uid, invCode }).run()
    reward(invitation, user, INVITED_COUPON, TEAM_DAYS.member, db)
    rewardInviter(invitation, db)
  }
  return { ...shown, needsPhone: Number(isGuest), userCoupon: { couponDiscount: discountOf(INVITED_COUPON) } }
})
