import { isRightAnswer, isWritten } from '@/api/question'
import { pointsOf } from '../../content/paperSections'
import type { Question } from '../../content/types'
import { isOwnQuestion } from './questions'

/** A written answer counts as right if it gets at least this share of the points. */
const PASS_SHARE = 0.6

export interface Verdict {
  /** Null for a written answer that the user has not scored yet, and for a question without a known answer. */
  isRight: boolean | null
  score: number
}

/**
 * Reads an answer: the letters of each option group in the order of the options, or
 * the written texts. Empty if nothing was ticked or written.
 */
export function readAnswer({ type, optionGroups }: Question, groupList: string[][]): string[] {
  const groups = optionGroups.length === 1 ? [groupList.flat()] : groupList
  const answer = isWritten(type)
    ? groupList.flat().map(String)
    : optionGroups.map((options, at) => Object.keys(options).filter(letter => groups[at]?.join('').includes(letter)).join(''))
  return answer.some(text => text.trim()) ? answer : []
}

/**
 * An old answer to a question whose options have changed. Each letter follows the text of its option, also to another letter.
 * If a chosen option was removed, the answer is empty, because it cannot be compared any more.
 */
export function answerAfter(before: Question, question: Question, answer: string[]): string[] {
  return answer.map((letters, at) => {
    const [old = {}, options = {}] = [before.optionGroups[at], question.optionGroups[at]]
    const follow = (letter: string) => {
      if (options[letter] === old[letter]) return letter
      const isReworded = letter in options && !Object.values(old).includes(options[letter])
      return Object.keys(options).find(other => options[other] === old[letter]) ?? (isReworded ? letter : '')
    }
    const followed = [...letters].map(follow)
    return followed.includes('') ? '' : followed.sort().join('')
  })
}

/** Whether users score their own answer: only written answers, and not in own banks, where the answer must equal the stored one. */
export const isSelfAssessed = (question: Question) => isWritten(question.type) && !isOwnQuestion(question)

/** Whether the service can mark an answer. A question in an own bank may have no right answer to compare with. */
export const isMarked = (question: Question) => !isSelfAssessed(question) && question.answers.some(Boolean)

export function verdictOn(question: Question, answer: string[]): Verdict {
  if (!isMarked(question)) return { isRight: null, score: 0 }

  const isRight = isRightAnswer(answer, question.answers)
  return { isRight, score: isRight ? pointsOf(question) : 0 }
}

/** The verdict for a score that users gave themselves. */
export const ownVerdict = (question: Question, score: number): Verdict => ({ isRight: score >= pointsOf(question) * PASS_SHARE, score })
