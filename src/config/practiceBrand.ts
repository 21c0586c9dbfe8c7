import { areaBrand } from './areaBrand'

/** How the brands differ in the ways to practise. */
export interface PracticeBrand {
  /** The knowledge points have the plain tree that hosts the rule of their exercises. */
  hasExerciseTree: boolean
  /** Practice goes through a whole set, question by question. No papers are put together, so nothing points to a rule. */
  goesOneByOne: boolean
  /** The user says whether their written answer was right. */
  marksOwnAnswers: boolean
  /** Who has answered a whole set is praised and led on to the home of the banks. */
  praisesWholeSet: boolean
  /** A chosen chip is filled, not tinted. */
  hasFilledChips: boolean
  /** The mini-program offers courses under the intelligent practice too. */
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
