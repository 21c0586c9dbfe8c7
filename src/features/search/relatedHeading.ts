import { htmlToText } from '@/utils/comm/core/htmlToText'

/** A title with so many narrow characters is cut. Chinese ones don't count: their line shows what fits. */
const NARROW_AT_MOST = 56
const KEPT = 23

const isNarrow = (character: string) => character.charCodeAt(0) <= 0xff

/** What stands over the questions that are related to the one with this title. */
export function relatedHeading(title: string) {
  const words = htmlToText(title)
  const isLong = [...title].filter(isNarrow).length >= NARROW_AT_MOST
  return `更多“${isLong ? `${words.slice(0, KEPT)}...` : words}”相关的问题`
}
