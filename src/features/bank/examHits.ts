import type { ExamHit } from '@/api/bank'

/** Whether a hit is an exam or a subject. The service's search also finds other records. */
export const isListed = ({ resultType, level }: ExamHit) => resultType !== 2 && !!level
