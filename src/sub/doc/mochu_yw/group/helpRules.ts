import type { HelpDetail } from '@/api/help'
import { Operate } from '@/api/help'
import type { Query } from '@/shell/address'
import { DAY } from '@/utils/comm/core/time'

export const [RUNNING, SUCCEEDED] = [0, 1]

/** The id of the group in a link, or 0. `scene` has the form "7,…" or "actConfId=7". */
export function helpIdIn({ actConfId, scene = '' }: Query) {
  const inScene = scene.includes(',') ? scene.split(',')[0] : scene.split('=')[1]
  return Number(actConfId) || Number(inScene) || 0
}

/** The time left for a group, in ms. A group that is not full after a day gets another day. */
export function timeLeft({ createTime: { date, time }, startedAt }: Pick<HelpDetail['detail'], 'createTime' | 'startedAt'>, now: number) {
  if (!date) return 0

  const start = new Date(date.year, date.month - 1, date.day, time?.hour ?? 0, time?.minute ?? 0, time?.second ?? 0)
  return DAY - (now - (startedAt ?? start.getTime())) % DAY
}

export type HelpAction = 'poster' | 'invite' | 'join' | 'start' | 'view'

export function actionsOf({ isFinish, isSelf, operate }: HelpDetail['status']): HelpAction[] {
  if (isFinish === SUCCEEDED) return [operate === Operate.start ? 'start' : 'view']
  if (isFinish !== RUNNING) return []
  if (isSelf !== 1 && operate === Operate.join) return ['poster', 'join']
  return ['poster', isSelf !== 1 && operate === Operate.start ? 'start' : 'invite']
}

export function invitationTitle(examName: string, help?: HelpDetail) {
  if (!help) return `【${examName}】高分冲刺秘籍免费领取`

  const members = help.helpList.length
  return `好友送礼，${examName}精选备考资料。当前成员${members}/${members + help.detail.helpCount}`
}
