/** The state of a user's certification as a student. Users who have never applied have another code. */
export const StudentCode = { certified: '0', submitted: '101', inReview: '102', unverified: '103', usedByAnother: '104' } as const

export interface StudentAuthStatus {
  code: string
  msg: string
}

/** The benefits for students. */
export interface ActivityPlan {
  title: string
  contentTitle?: string
  act_items: { img: string, name: string, desc: string }[]
}
