import { User } from '@/api'
import { withoutNulls } from '../../database/columns'
import { answer } from '../../http/answer'
import { rightsTo } from '../purchase/rights'
import { searchCosts, searchesLeft } from '../purchase/searchCounts'

answer(User.GET_USER_INFO, (_, { user, db, envelope }) => {
  const { uid, userName, phone, headImg, oldUserId, weChatId } = withoutNulls(user)
  const left = searchesLeft(user, db)
  const cards = rightsTo('card', user, db)
  envelope.extraInfoMap = {
    isAskMember: String(cards.length > 0),
    askMemberExpireTime: String(Math.max(0, ...cards.map(({ until }) => until))),
    askCount: String(left),
    canPhotoSearch: String(left >= searchCosts.photo),
    canVoiceSearch: String(left >= searchCosts.voice),
    wxbind: weChatId ? 'Y' : 'N',
  }
  return { uid, userName, phone, headImg, extendMap: { oldUserId } }
})
