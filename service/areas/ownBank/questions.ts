/*
 * Hands the uploaded questions to the code for papers, which gets them through two registered
 * suppliers. Rows are looked up by id or by bank, then `questionOf` parses their JSON into the
 * common form.
 */
import { and, eq, inArray } from 'drizzle-orm'
import type { RightAnswer, Stem } from '@/api/question'
import { isWritten } from '@/api/question'
import type { Question } from '../../content/types'
import { supplyOwnBankNames, supplyOwnQuestions } from '../paper/questions'
import { settleImports } from './manualImports'
import { findBank } from './store'
import { ownQuestions } from './tables'

/** Converts an uploaded question into the form that tests use for all questions. */
export function questionOf(row: typeof ownQuestions.$inferSelect): Question {
  // Letters are joined and sorted within each group, so the answers B and A become "AB". Written
  // answers without groups stay as they are.
  const { id, userUploadId, questionType, content, answerContent, answerAnalysis } = row
  const { content: stem = '', option, groupOption }: Stem = JSON.parse(content)
  const { strAnswerList = [], groupAnswerList }: RightAnswer = JSON.parse(answerContent || '{}')
  const optionGroups = isWritten(questionType) ? [] : groupOption ?? (option ? [option] : [])
  const letterGroups = groupAnswerList ?? (optionGroups.length === 1 && strAnswerList.length ? [strAnswerList] : undefined)
  return {
    id,
    subjectId: userUploadId,
    pointId: 0,
    type: questionType,
    stem,
    optionGroups,
    answers: letterGroups?.map(letters => [...letters.join('')].sort().join('')) ?? strAnswerList,
    analysis: answerAnalysis,
    difficulty: 2,
  }
}

supplyOwnQuestions((which, person, db) => {
  // Imports that are due are settled first, or their questions would be missing from the bank.
  if ('bankId' in which) settleImports(person, db)

  const wanted = 'ids' in which ? inArray(ownQuestions.id, which.ids) : eq(ownQuestions.userUploadId, which.bankId)
  // The owner is checked for ids too: those of other users are left out without an error.
  return db.select().from(ownQuestions).where(and(eq(ownQuestions.userId, person.uid), wanted)).orderBy(ownQuestions.id).all().map(questionOf)
})

supplyOwnBankNames((bankId, person, db) => findBank(bankId, person, db)?.name)
