import { samples } from '../../database/samples'
import { HAN, ZHAO } from '../account/samples'
import { sampleOrder } from '../purchase/samples'
import { bankLine } from './product'
import { followedExams } from './tables'

export const HAN_BANK_ORDER = 'TK202600001'

samples('bought bank', db => sampleOrder(HAN_BANK_ORDER, bankLine(1011), HAN, db))

samples('followed exams', (db) => {
  db.insert(followedExams).values([{ uid: ZHAO.uid, examId: 201 }, { uid: ZHAO.uid, examId: 401 }]).run()
})
