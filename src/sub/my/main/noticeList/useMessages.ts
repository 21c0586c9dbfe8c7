import { User } from '@/api'
import type { AppMessage } from '@/api/user'
import { usePagedList } from '@/composables/usePagedList'
import { $req } from '@/utils/comm/core/request'

/** The messages of a group. Messages are marked as read as soon as they are listed. */
export function useMessages(group: string, isRead?: string) {
  /** Number of loaded pages that are now marked as read. The list of unread messages no longer contains them, so page numbers shift. */
  let pagesGone = 0
  let marking = Promise.resolve()

  async function updateUserMsgRead(messages: AppMessage[]) {
    const idList = messages.filter(message => message.isRead === 'N').map(({ id }) => id)
    const { resultCode } = await $req.post(User.UPDATE_USER_MSG_READ, { group, idList })
    if (resultCode === 'SUCCESS' && isRead === 'N') pagesGone += 1
  }

  return usePagedList(async ({ pageNum, pageSize }) => {
    if (isRead === 'N') await marking
    const page = await $req.getData(User.GET_USER_APP_MSG_RECORDS, { group, pageNum: pageNum - pagesGone, pageSize, isRead })
    if (page?.datas) marking = updateUserMsgRead(page.datas)
    return page
  })
}
