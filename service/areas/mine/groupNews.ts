import { membersOf } from '../purchase/groups'
import { onGroupEnd } from '../purchase/news'
import { nameOf } from '../purchase/orders'
import { tell } from './messages'

/** Sends the members a message when their group ends. If the group is complete, only members who asked for a message get one. */
onGroupEnd((group, db) => {
  const hasFailed = group.status === 'FAIL'
  for (const member of membersOf(group, db).filter(({ wantsNews }) => wantsNews || hasFailed)) {
    const outcome = hasFailed ? '未能成团，款项将原路退回' : '已成团，权限已开通'
    const clickUri = `/sub/main/main/groupDetail/groupDetail?orderNo=${member.orderId}`
    tell(member, `您参加的“${nameOf(member)}”拼团${outcome}。`, { clickUri, addTime: group.endTime! }, db)
  }
})
