import type { ExamHit } from '@/api/bank'

/** The search of the catalogue also finds what is neither an exam nor a subject. */
export const isListed = ({ resultType, level }: ExamHit) => resultType !== 2 && !!level
