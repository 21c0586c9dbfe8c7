import { isRightAnswer, isWritten } from '@/api/question'
import { pointsOf } from '../../content/paperSections'
import type { Question } from '../../content/types'
import { isOwnQuestion } from './questions'

/** A text counts as right from this share of its full mark on. */
const PASS_SHARE = 0.6

export interface Verdict {
  /** Null until the writer of a text has scored it, and where no answer is known. */
  isRight: boolean | null
  score: number
}

/** The letters of each option group in the order of its options, or the texts; empty where nothing was ticked or written. */
export function readAnswer({ type, optionGroups }: Question, groupList: string[][]): string[] {
  const groups = optionGroups.length === 1 ? [groupList.flat()] : groupList
  const answer = isWritten(type)
    ? groupList.flat().map(String)
    : optionGroups.map((options, at) => Object.keys(options).filter(letter => groups[at]?.join('').includes(letter)).join(''))
  return answer.some(text => text.trim()) ? answer : []
}

/** A text in a bank of the service is scored by its writer; in a bank of their own its reference answer counts to the letter. */
export const isSelfAssessed = (question: Question) => isWritten(question.type) && !isOwnQuestion(question)

/** The service can say whether an answer is right. A question of one's own may have none to compare with. */
export const isMarked = (question: Question) => !isSelfAssessed(question) && question.answers.some(Boolean)

export function verdictOn(question: Question, answer: string[]): Verdict {
  if (!isMarked(question)) return { isRight: null, score: 0 }

  const isRight = isRightAnswer(answer, question.answers)
  return { isRight, score: isRight ? pointsOf(question) : 0 }
}

/** What a score that the user gave themselves comes to. */
export const ownVerdict = (question: Question, score: number): Verdict => ({ isRight: score >= pointsOf(question) * PASS_SHARE, score })
