/** Questions as they are printed. A judgement has its answer in words, and no options. */
import { isJudgement } from '@/api/question'
import type { Question } from './types'

/** The options, each with its letter. */
export const printedOptions = ({ type, optionGroups }: Question) => isJudgement(type) ? [] : optionGroups.flatMap(Object.entries<string>)

export const printedAnswer = ({ type, optionGroups, answers }: Question) =>
  isJudgement(type) ? optionGroups[0][answers[0]] : answers.join('，')
