import { aiAnswers } from '../../content/aiAnswers'
import { samples } from '../../database/samples'
import { daysAgo } from '../../time'
import { HAN } from '../account/samples'
import '../search/samples' // the searches that were spent before
import { sellText } from './events'

samples('an answer of the AI', (db) => {
  const [[title, answer]] = Object.entries(aiAnswers)
  sellText({ id: 1, title, answer, addTime: daysAgo(2) }, HAN, db)
})
