import { aiAnswers } from '../../content/aiAnswers'
import { samples } from '../../database/samples'
import { daysAgo } from '../../time'
import { HAN } from '../account/samples'
import '../search/samples' // adds the earlier records of searches first
import { sellText } from './events'

samples('an answer of the AI', (db) => {
  const [[title, answer]] = Object.entries(aiAnswers)
  sellText({ id: 1, title, answer, addTime: daysAgo(2) }, HAN, db)
})
