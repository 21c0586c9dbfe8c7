import { samples } from '../../database/samples'
import { daysAgo } from '../../time'
import { HAN, ZHAO } from '../account/samples'
import { grant } from '../purchase/rights'
import { sampleOrder } from '../purchase/samples'
import { bankLine } from './product'
import { followedExams } from './tables'

export const HAN_BANK_ORDER = 'TK202600001'

samples('bought bank', db => sampleOrder(HAN_BANK_ORDER, bankLine(1011), HAN, db))

samples('expired bank', db => grant({ ...bankLine(2011), days: 30 }, { ...ZHAO, addTime: daysAgo(40) }, db))

samples('followed exams', (db) => {
  db.insert(followedExams).values([{ uid: ZHAO.uid, examId: 201 }, { uid: ZHAO.uid, examId: 401 }]).run()
})
