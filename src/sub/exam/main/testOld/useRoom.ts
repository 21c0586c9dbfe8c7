import { computed, proxyRefs } from 'vue'
import { Common, User } from '@/api'
import { useFetched } from '@/composables/useFetched'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

const INSTRUCTIONS = 'mochu_mcyw_testNurseConfig'

/** The data of the candidate in the exam room, and the instructions for the exam. */
export function useRoom() {
  const user = useFetched(() => $req.getData(User.GET_USER_INFO))
  const instructions = useFetched(() => $req.getData(Common.GET_BY_CODE, INSTRUCTIONS))

  onShow(() => {
    if (!instructions.model.value) void instructions.load()
    if (!$cache.isLoginSync()) user.clear()
    else if (user.model.value?.uid !== $cache.getUserInfo()?.userId) void user.load()
  })

  return proxyRefs({
    userName: computed(() => user.model.value?.userName ?? ''),
    /** The candidate's number. It is empty until the user's data are loaded. */
    userNo: computed(() => user.model.value ? `0000${user.model.value.uid}` : ''),
    /** The instructions as HTML. */
    helpText: computed(() => String(instructions.model.value ?? '')),
  })
}

export type Room = ReturnType<typeof useRoom>
