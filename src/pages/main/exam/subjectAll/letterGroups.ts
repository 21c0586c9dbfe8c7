import type { CatalogueNode } from '@/api/bank'

/** Heights of the rows in rpx. The list uses them for drawing, so the place of a letter can be calculated. */
export const EXAM_HEIGHT = 109
export const LETTER_HEIGHT = 63

const LETTERS = [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ']

export interface LetterGroup {
  letter: string
  /** Distance in rpx from the top of the list to the heading of the letter. */
  top: number
  exams: CatalogueNode[]
}

/** Groups the exams by first letter. Exams whose `remark` is not a capital letter are left out. */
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

/** The last letter whose heading is at or above a place in the list. `place` is in rpx. */
export const letterAt = (groups: LetterGroup[], place: number): string | undefined =>
  (groups.findLast(({ top }) => top <= place) ?? groups[0])?.letter
