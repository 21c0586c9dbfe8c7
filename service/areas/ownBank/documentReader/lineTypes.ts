/** What the reader knows of each line of a document. */
import type { LineKind } from './lineKinds'
import type { WrittenNumber } from './numbers'

export interface Line {
  /** "entry" is a number with a short answer, such as "1.A". "numbered" is any other line with a number. */
  kind: Exclude<LineKind, 'aside'> | 'numbered' | 'entry' | 'text'
  /** The line with its marker. */
  written: string
  /** The text after the marker. */
  text: string
  /** "二" in the heading "二、判断题", or a name such as "第二章". */
  numeral?: string
  /** The numbers of the first and the last question that share the text below, or the number of the question that it explains. */
  first?: number
  last?: number
  number?: LineNumber
  /** Whether this text stands below a blank line or a removed line, or at the top. */
  isApart?: boolean
  /** The number of the next line that has one. */
  nextNumber?: LineNumber
  /** Whether this section has only one question, without a number. */
  hasOneQuestion?: boolean
}

export interface LineNumber extends Omit<WrittenNumber, 'text'> {
  /** The next number that is written in the same way before the next heading. */
  next?: number
  /** Whether the same number comes again before the next heading. */
  comesAgain?: boolean
  /** Whether options or an answer come first after this number. Undefined if the next number of the same `way` comes before both. */
  followedBy?: 'options' | 'answer'
}

export const asText = (written: string): Line => ({ kind: 'text', written, text: written })
