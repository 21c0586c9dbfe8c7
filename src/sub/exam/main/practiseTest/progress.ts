import type { SequenceStatis } from '@/api/sequence'

/** The user's progress in a bank. `knownTotal` is used if the service sends no total. */
export function progressOf({ testData = {}, total: named }: SequenceStatis = {}, knownTotal = 0) {
  const { count = 0, errorCount = 0, questionId = 0 } = testData
  const total = named || knownTotal
  const accuracy = count && Math.floor(100 * (count - errorCount) / count)
  return { total, count, errorCount, questionId, accuracy, open: Math.max(0, total - count) }
}
