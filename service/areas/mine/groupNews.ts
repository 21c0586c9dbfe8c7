import { html } from 'hono/html'
import { membersOf } from '../purchase/groups'
import { onGroupEnd } from '../purchase/news'
import { nameOf } from '../purchase/orders'
import { messages } from './tables'

/** Who has asked for it hears that their group is complete. Of a refund everybody hears. */
onGroupEnd((group, db) => {
  const hasFailed = group.status === 'FAIL'
  for (const member of membersOf(group, db).filter(({ wantsNews }) => wantsNews || hasFailed)) {
    const outcome = hasFailed ? '未能成团，款项已原路退回' : '已成团，权限已开通'
    db.insert(messages).values({
      uid: member.uid,
      msgGroup: 'sys',
      content: String(html`你参加的“${nameOf(member)}”拼团${outcome}。`),
      clickUri: `/sub/main/main/groupDetail/groupDetail?orderNo=${member.orderId}`,
      addTime: group.endTime!,
    }).run()
  }
})
