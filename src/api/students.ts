/** How far somebody's certification as a student is. Who has never applied has a code that is none of these. */
export const StudentCode = { certified: '0', submitted: '101', inReview: '102', unverified: '103', usedByAnother: '104' } as const

export interface StudentAuthStatus {
  code: string
  msg: string
}

/** What students get. */
export interface ActivityPlan {
  title: string
  contentTitle?: string
  act_items: { img: string, name: string, desc: string }[]
}
