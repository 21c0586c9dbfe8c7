/*
 * Runs a page where friends get a package by forming a group. Each load asks for the group, if
 * there is one, and then for its package, and both computed values come from that single model.
 * Showing the page while logged in, starting a group and joining one lead back to the same reload.
 */
import { computed, ref } from 'vue'
import { Exam } from '@/api'
import { useBusy } from '@/composables/useBusy'
import { useLeaveLater } from '@/composables/useLeaveLater'
import { useRecord } from '@/composables/useRecord'
import { Pages } from '@/config/pages'
import { submit } from '@/features/account/submit'
import { msgParam, startHelp } from '@/features/material/startHelp'
import { onLoad, onShow, usePage } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import { adoptExam } from './adoptExam'
import { helpIdIn } from './helpRules'

/** Loads a group and its package or, without a group, only the offered package. */
async function askForGroup(helpId: number, offeredId: number) {
  const helpReply = helpId ? await $req.post(Exam.ACTIVITY_HELP_DETAIL, { helpId }) : undefined
  // A refused group request ends the load here, so its refusal is what the page gets, and no
  // package is requested.
  if (helpReply && helpReply.resultCode !== 'SUCCESS') return { ...helpReply, model: null }

  const help = helpReply?.model?.detail?.activityId ? helpReply.model : undefined
  // The package of the group takes precedence over the id in the link.
  const reply = await $req.post(Exam.AREA_GROUP_DETAIL, { tclassId: 0, id: help?.detail.activityId ?? offeredId })
  return { ...reply, model: reply.model?.area ? { activity: reply.model, help } : null }
}

/** The package of the page, and the group in which friends get the package together. Without a group, the user can start one. */
export function useHelp() {
  const { query } = usePage()
  const leaveLater = useLeaveLater()
  const isLoggedIn = ref(true)
  let helpId = helpIdIn(query)

  const { model, status, refusal, load } = useRecord(() => askForGroup(helpId, Number(query.id) || 0))
  const activity = computed(() => model.value?.activity)
  const help = computed(() => model.value?.help)

  async function reload() {
    // The package exists only after a successful load, so adoptExam has to wait for it.
    if (await load()) await adoptExam(activity.value!)
  }

  onLoad(() => $cache.isLoginSync(true))

  // friends may have joined while the user was in WeChat
  onShow(() => {
    isLoggedIn.value = $cache.isLoginSync()
    if (isLoggedIn.value) void reload()
  })

  const { run: start } = useBusy(async () => {
    if (!$cache.isLoginSync(true)) return

    const started = await startHelp(activity.value!.area.id)
    if (started.kind === 'running') {
      // Must be set before the reload, because the loader reads helpId at each call and would
      // otherwise ask for the previous group.
      helpId = started.helpId
      return reload()
    }
    layer.info(started.message)
    if (started.kind === 'owned') leaveLater(2000, () => route.toUrl(Pages.MY_MATERIALS))
  })

  const joining = useBusy(async () => {
    if (!await submit(Exam.ACTIVITY_HELP, { helpId, msgParam }, { loading: '', failure: '参团失败' })) return

    layer.info('参团成功')
    await reload()
  })
  // A further tap while a join is being sent shows a hint and sends nothing.
  const join = () => joining.busy.value ? layer.info('请勿重复点击') : joining.run()

  return { activity, help, status, refusal, isLoggedIn, reload, start, join }
}
