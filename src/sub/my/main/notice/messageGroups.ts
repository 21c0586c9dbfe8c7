import type { MessageGroups } from '@/api/user'

/** Each group with its latest message; the system's comes first. */
export const groupsOf = ({ lastMsgMap = {}, noReadMap = {} }: MessageGroups = {}) => Object.entries(lastMsgMap)
  .map(([code, message]) => ({ code, message, unread: Number.parseInt(String(noReadMap[code])) || 0 }))
  .sort((one, other) => Number(other.code === 'sys') - Number(one.code === 'sys'))
