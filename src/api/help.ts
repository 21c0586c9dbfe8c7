/** Types for a "help": a group of friends that unlocks something for all its members. */
import type { DateTimeObject } from './endpoint'

/** The `helpType` of groups that unlock a paper of the computer exam room. */
export const EXAM_ROOM_HELP = 'renji'

export interface HelpActivity {
  /** Id of the paper that the group unlocks or, without a `helpType`, of the package of materials. */
  activityId?: number
  helpType?: string
}

export interface HelpReminder {
  /** JSON text with the parameters of the WeChat message that tells the user that the group is complete. */
  msgParam?: string
}

/** The next step for a user who opens a help: none for a member, join the group, or start a new group. */
export const Operate = { member: 0, join: 1, start: 2 } as const

export interface HelpDetail {
  detail: {
    helpId: number
    activityId: number
    /** Number of friends who still have to join. */
    helpCount: number
    /** When the group was started, in the service's time zone. `startedAt` is the same moment in ms since 1970. */
    createTime: DateTimeObject
    startedAt?: number
  }
  /** `isFinish`: 1 when the group is complete, else 0. `isSelf`: 1 if the user started the group. `operate`: see `Operate`. */
  status: { isFinish: number, isSelf: number, operate: number }
  /** The members. The first one started the group. */
  helpList: { username: string, userImg: string }[]
}
