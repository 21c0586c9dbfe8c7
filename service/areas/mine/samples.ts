import { samples } from '../../database/samples'
import { daysAgo } from '../../time'
import { HAN } from '../account/samples'
import { messages } from './tables'

samples('messages', (db) => {
  db.insert(messages).values({
    uid: HAN.uid,
    msgGroup: 'sys',
    content: '<p>您购买的搜题卡已开通，可在“搜题卡明细”中查看剩余次数和有效期。</p>',
    clickUri: '/sub/souti/main/cardList/cardList',
    addTime: daysAgo(7),
  }).run()
})
