import { htmlToText } from '@/utils/comm/core/htmlToText'

/** A title with so many narrow characters is cut. Chinese characters are not counted, because the line itself cuts long titles. */
const NARROW_AT_MOST = 56
const KEPT = 23

const isNarrow = (character: string) => character.charCodeAt(0) <= 0xff

/** The heading above the questions that are related to the question with this title. */
export function relatedHeading(title: string) {
  const words = htmlToText(title)
  const isLong = [...title].filter(isNarrow).length >= NARROW_AT_MOST
  return `更多“${isLong ? `${words.slice(0, KEPT)}...` : words}”相关的问题`
}
