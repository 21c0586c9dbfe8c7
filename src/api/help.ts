/** A help: friends who join a group, and so unlock something for all of them. */
import type { DateTimeObject } from './endpoint'

/** Unlocks a paper of the computer exam room. */
export const EXAM_ROOM_HELP = 'renji'

export interface HelpActivity {
  /** What is unlocked: a paper, or without a `helpType` a package of materials. */
  activityId?: number
  helpType?: string
}

export interface HelpReminder {
  /** JSON text: how WeChat is to tell the user that the group is complete. */
  msgParam?: string
}

/** What somebody who looks at a help can do about it. */
export const Operate = { member: 0, join: 1, start: 2 } as const

export interface HelpDetail {
  detail: {
    helpId: number
    activityId: number
    /** The places that are still open. */
    helpCount: number
    /** By the service's clock on the wall; `startedAt` is the same in milliseconds, and holds in every time zone. */
    createTime: DateTimeObject
    startedAt?: number
  }
  /** `isFinish`: 0 while it runs, 1 once it has succeeded. `isSelf` is 1 for whoever started it. */
  status: { isFinish: number, isSelf: number, operate: number }
  /** The one who started it comes first. */
  helpList: { username: string, userImg: string }[]
}
