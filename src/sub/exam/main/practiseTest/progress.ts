import type { SequenceStatis } from '@/api/sequence'

/** How far the user is with a bank. `knownTotal` stands in where the service names no total. */
export function progressOf({ testData = {}, total: named }: SequenceStatis = {}, knownTotal = 0) {
  const { count = 0, errorCount = 0, questionId = 0 } = testData
  const total = named || knownTotal
  const accuracy = count && Math.floor(100 * (count - errorCount) / count)
  return { total, count, errorCount, questionId, accuracy, open: Math.max(0, total - count) }
}
