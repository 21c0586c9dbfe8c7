import type { MessageGroups } from '@/api/user'

/** The groups of messages, each with its latest message. The system's group is first. */
export const groupsOf = ({ lastMsgMap = {}, noReadMap = {} }: MessageGroups = {}) => Object.entries(lastMsgMap)
  .map(([code, message]) => ({ code, message, unread: Number.parseInt(String(noReadMap[code])) || 0 }))
  .sort((one, other) => Number(other.code === 'sys') - Number(one.code === 'sys'))
