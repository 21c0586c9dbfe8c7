/** The picture that invites friends to a group. Its QR code opens the group in the app. */
import { html, raw } from 'hono/html'
import { renderSVG } from 'uqr'
import { Exam } from '@/api'
import { examOf } from '../../content/catalogue'
import { activityById } from '../../content/materials/activities'
import type { Db } from '../../database/connection'
import { answer, refuse, routes } from '../../http/answer'
import { sendPng } from '../../http/sendPng'
import { settings } from '../../settings'
import { helpOf } from '../paper/helps'

/**
 * Goes from the group to its activity, and refuses if the activity is not found.
 */
const activityOf = (helpId: number, db: Db) => activityById(helpOf(helpId, db).activityId) ?? refuse('NOT_FOUND', '活动不存在或已结束')

// The activity is looked up only for its refusal, so no address is given out for a group without
// one. Being an object, it is truthy, and `&&` passes on the address.
answer(Exam.ACTIVITY_SHARE_IMG, ({ helpId }, { db, origin }) => activityOf(helpId, db) && `${origin}/service/posters/help/${Number(helpId)}`)

routes.get('/posters/help/:id', async (c) => {
  const { db, origin } = c.var.call
  const helpId = Number(c.req.param('id'))
  const { name, keyword, subjectId } = activityOf(helpId, db)
  // The code has no border of its own because the white card leaves room around it: the card
  // starts at x 115 and the code at 185, which gives 70 units.
  const code = renderSVG(`${origin}/#/sub/doc/mochu_yw/group/group?actConfId=${helpId}`, { border: 0 })
  // `html` escapes the inserted names, so the finished SVG of the code needs `raw` to stay markup.
  // Its first tag gets a position and size to place it on the card. The title shrinks with its
  // length: 11 characters are drawn at 60, 15 at 44, so full-width characters take at most 660 of
  // the 750 units.
  const poster = await html`<svg xmlns="http://www.w3.org/2000/svg" width="750" height="1080" font-family="sans-serif" text-anchor="middle" fill="#fff">
    <linearGradient id="ground" x2="0" y2="1"><stop stop-color="#f0501e"/><stop offset="1" stop-color="#ff9d3c"/></linearGradient>
    <rect width="750" height="1080" fill="url(#ground)"/>
    <circle cx="700" cy="40" r="210" opacity=".1"/>
    <text x="375" y="130" font-size="36">${examOf(subjectId)!.name}</text>
    <text x="375" y="230" font-size="${Math.min(60, 660 / name.length)}" font-weight="700">${name}</text>
    <text x="375" y="310" font-size="36">${keyword}</text>
    <rect x="115" y="380" width="520" height="570" rx="32"/>
    ${raw(code.replace('<svg ', '<svg x="185" y="450" width="380" height="380" '))}
    <text x="375" y="900" font-size="32" fill="#333">扫码参团，一起免费领</text>
    <text x="375" y="1025" font-size="30">${settings.appName}</text>
  </svg>`
  return sendPng(c, String(poster))
})
