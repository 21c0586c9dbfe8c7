import type { ExamHit } from '@/api/bank'
import { isListed } from '@/features/bank/examHits'

const EXAM = 2
const SUBJECT = 3

/** A subject that was found hides the row of its exam. */
export function listedBanks(hits: ExamHit[]): ExamHit[] {
  const listed = hits.filter(isListed)
  const withSubject = new Set(listed.filter(({ level }) => level === SUBJECT).map(({ secondId }) => secondId))
  return listed.filter(({ level, secondId }) => level !== EXAM || !withSubject.has(secondId))
}

/** "Exam / subject". The dash between them comes with blanks or without; one in the name of an exam has none. */
export function shownName({ showName, level }: ExamHit): string {
  const isBare = level === SUBJECT && !showName.includes(' - ')
  return showName.replace(isBare ? '-' : ' - ', ' / ')
}

export function examNameOf(hit: ExamHit): string {
  if (hit.level === SUBJECT) return shownName(hit).split(' / ')[0].trim()
  return hit.level === EXAM ? hit.showName : ''
}
