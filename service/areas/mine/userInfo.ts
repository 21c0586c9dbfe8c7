/*
 * Answers what the app asks about the user as a whole: profile, search allowance, number of
 * courses and the end of a study package. The values are worked out from rights and settings on
 * each request.
 */
import { Course, User, ZHIXUE } from '@/api'
import { withoutNulls } from '../../database/columns'
import { answer } from '../../http/answer'
import { dateTime } from '../../time'
import { findPackage } from '../bank/packages'
import { coursesOfUser } from '../course/myCourses'
import { rightsTo } from '../purchase/rights'
import { searchCosts, searchesLeft } from '../purchase/searchCounts'
import { switchesOf } from './switches'

answer(User.GET_USER_INFO, (_, { user, db, envelope }) => {
  const { uid, userName, phone, headImg, oldUserId, weChatId } = withoutNulls(user)
  const left = searchesLeft(user, db)
  const cards = rightsTo('card', user, db)
  // These values travel in the envelope beside the reply, as strings such as 'true'. The expiry is
  // the latest `until` among the cards; the 0 makes it '0' for a user without cards, instead of
  // '-Infinity'.
  envelope.extraInfoMap = {
    isAskMember: String(cards.length > 0),
    askMemberExpireTime: String(Math.max(0, ...cards.map(({ until }) => until))),
    askCount: String(left),
    canPhotoSearch: String(left >= searchCosts.photo),
    canVoiceSearch: String(left >= searchCosts.voice),
    wxbind: weChatId ? 'Y' : 'N',
    receiveMkt: switchesOf(user, db).wantsOffers ? 'Y' : 'N',
  }
  return { uid, userName, phone, headImg, extendMap: { oldUserId } }
})

answer(Course.COURSE_NUM, (_, call) => coursesOfUser(call).length)

answer(ZHIXUE.AI_GROUP_DETAIL, ({ tag }, { user, db }) => {
  // Takes the last matching right in the order of `rightsTo`. Without a match, `endTime` is
  // undefined.
  const held = rightsTo('package', user, db).findLast(({ productId }) => findPackage(productId)?.plan.tags.includes(tag))
  return { endTime: held && dateTime(held.until) }
})
