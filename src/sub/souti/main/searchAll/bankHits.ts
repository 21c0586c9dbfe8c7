import type { ExamHit } from '@/api/bank'
import { isListed } from '@/features/bank/examHits'

const EXAM = 2
const SUBJECT = 3

/** The exams and subjects to list. An exam is left out if one of its subjects was found. */
export function listedBanks(hits: ExamHit[]): ExamHit[] {
  const listed = hits.filter(isListed)
  const withSubject = new Set(listed.filter(({ level }) => level === SUBJECT).map(({ secondId }) => secondId))
  return listed.filter(({ level, secondId }) => level !== EXAM || !withSubject.has(secondId))
}

/** The name with " / " between exam and subject. The service writes " - " or "-", but a "-" can also be part of the exam: "CET-4". */
export function shownName({ showName, level }: ExamHit): string {
  const isBare = level === SUBJECT && !showName.includes(' - ')
  return showName.replace(isBare ? '-' : ' - ', ' / ')
}

export function examNameOf(hit: ExamHit): string {
  if (hit.level === SUBJECT) return shownName(hit).split(' / ')[0].trim()
  return hit.level === EXAM ? hit.showName : ''
}
