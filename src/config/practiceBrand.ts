import { areaBrand } from './areaBrand'

/** How the brands differ in the ways to practise. */
export interface PracticeBrand {
  /** Knowledge points are shown in a plain tree, which also has the rule for exercises. */
  hasExerciseTree: boolean
  /** Users answer a whole set, question by question. There are no exercise papers, and so no hint at their rule. */
  goesOneByOne: boolean
  /** Users decide whether their written answer was right. */
  marksOwnAnswers: boolean
  /** After the last answer of a set, the app praises the user and opens the home of the banks. */
  praisesWholeSet: boolean
  /** A chosen chip has a filled background, not a light one. */
  hasFilledChips: boolean
  /** The page of the intelligent practice offers courses in the mini-program, too. */
  offersCoursesInMiniProgram: boolean
}

const plain: PracticeBrand = {
  hasExerciseTree: false,
  goesOneByOne: false,
  marksOwnAnswers: false,
  praisesWholeSet: false,
  hasFilledChips: false,
  offersCoursesInMiniProgram: true,
}

export const practiceBrand = areaBrand('practice', plain)
