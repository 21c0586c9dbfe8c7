import type { CatalogueNode } from '@/api/bank'

/** In rpx. The list is drawn to these heights, so where a letter begins needs no measuring. */
export const EXAM_HEIGHT = 109
export const LETTER_HEIGHT = 63

const LETTERS = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ']

export interface LetterGroup {
  letter: string
  /** From the top of the list to the heading, in rpx. */
  top: number
  exams: CatalogueNode[]
}

/** The exams under their initials; one without a capital letter has no place. */
export function groupByLetter(all: CatalogueNode[]): LetterGroup[] {
  let end = 0
  return LETTERS.flatMap((letter) => {
    const exams = all.filter(({ remark }) => remark === letter)
    if (exams.length === 0) return []

    const top = end
    end += LETTER_HEIGHT + exams.length * EXAM_HEIGHT
    return { letter, top, exams }
  })
}

/** The last letter whose heading lies at or above a place in the list. */
export const letterAt = (groups: LetterGroup[], place: number): string | undefined =>
  (groups.findLast(({ top }) => top <= place) ?? groups[0])?.letter
