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

export interface HelpDetail {
  detail: {
    helpId: number
    activityId: number
    /** The places that are still open. */
    helpCount: number
    createTime: DateTimeObject
  }
  /** The one who started it comes first. */
  helpList: { username: string, userImg: string }[]
}
