import { proxyRefs, ref, shallowRef } from 'vue'
import { Exam } from '@/api'
import type { HelpDetail } from '@/api/help'
import { EXAM_ROOM_HELP } from '@/api/help'
import type { PaperItem } from '@/api/practice'
import { shareCard } from '@/composables/shareCard'
import { useDialog } from '@/composables/useDialog'
import { siteConfig } from '@/config/siteConfig'
import { mayNotify, offerNotifications } from '@/features/paper/notifications'
import { addQuery } from '@/shell/address'
import { onShow, usePage } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'

/** The page that shared cards open. From there, `page: 13` leads to the exam room. */
const LANDING = addQuery('pages/main/main/webtg/webtg', { page: 13 })

/** The group of friends that unlocks a free paper. Users start a group, or join the group of the link that they have opened. */
export function useUnlockGroup() {
  const invitation = Number(usePage().query.helpId)
  const dialog = useDialog()
  const { tid, sname = '' } = $cache.getExamClass() ?? {}
  const { templateId, promoterCode } = siteConfig.examRoom

  const isOpen = ref(false)
  const paper = shallowRef<PaperItem>()
  const group = shallowRef<HelpDetail>()
  const total = ref(0)
  const isSubscribed = ref(false)
  let helpId = 0

  const activityOf = ({ id }: PaperItem) => ({ activityId: id, helpType: EXAM_ROOM_HELP })

  async function readGroup() {
    group.value = await $req.getData(Exam.ACTIVITY_HELP_DETAIL, { helpId }) ?? group.value
  }

  async function start(locked: PaperItem) {
    const msgParam = JSON.stringify({ miniprogramState: 'formal', appId: siteConfig.appWxAppid, templateId, path: addQuery(LANDING, { tid }) })
    const { model, extraInfoMap } = await $req.post(Exam.ACTIVITY_START_HELP, { ...activityOf(locked), msgParam })
    helpId = (typeof model === 'number' ? model : model?.helpId) ?? 0
    total.value = Number(extraInfoMap?.total ?? 0)
    paper.value = locked
    group.value = undefined
    if (helpId) await readGroup()
    isOpen.value = true
  }

  /** Returns true if the user may open the paper, and otherwise shows the user's group. Other refusals are shown by the exam itself. */
  async function check(free: PaperItem): Promise<boolean> {
    const { resultCode } = await $req.post(Exam.CHECK_HELP_AUTH, activityOf(free))
    if (resultCode === 'PERMISSION_ERROR') await start(free)
    return resultCode !== 'PERMISSION_ERROR'
  }

  async function share() {
    if (!helpId) return layer.info('组队未能发起，请关闭后重试')

    await shareCard('chat', {
      title: `【${sname}】人机对话，还原真实考试场景`,
      picture: `${siteConfig.imgHost}/static/images/exam/rjdh_share.png`,
      path: addQuery(LANDING, { ofcuid: promoterCode, tid, articleid: helpId }),
    })
  }

  function readSubscription() {
    isSubscribed.value = mayNotify()
    $cache.setStorageSync('Exam.MCYW_TEST_RENJI_SUBSCRIBE', Number(isSubscribed.value))
  }

  async function subscribe() {
    readSubscription()
    if (!isSubscribed.value) await offerNotifications(dialog)
  }

  onShow(() => {
    readSubscription()
    if (invitation && $cache.isLoginSync()) void $req.post(Exam.ACTIVITY_HELP, { helpId: invitation })
    if (isOpen.value && helpId) void readGroup() // friends may have joined while the user was in the chat
  })

  return proxyRefs({ isOpen, paper, group, total, isSubscribed, check, share, subscribe })
}

export type UnlockGroup = ReturnType<typeof useUnlockGroup>
