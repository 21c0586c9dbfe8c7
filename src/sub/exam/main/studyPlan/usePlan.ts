import { computed, ref, shallowRef } from 'vue'
import { Exam } from '@/api'
import { showFirstError } from '@/composables/showFirstError'
import { useBusy } from '@/composables/useBusy'
import { useDialog } from '@/composables/useDialog'
import { useFetched } from '@/composables/useFetched'
import { bankBrand } from '@/config/bankBrand'
import { returnTo } from '@/features/bank/leaveChooser'
import { mayNotify, offerNotifications } from '@/features/paper/notifications'
import { hideLoading, showLoading } from '@/shell/notice'
import { onShow, usePage } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { globalData } from '@/utils/comm/core/globalData'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import type { Plan } from './plan'
import { gapsOf, NO_PLAN, planOf } from './plan'

const LEAVES_AFTER = 500

/** The study plan for a subject: the plan that the service has, changed by the user's choices on this page. */
export function usePlan(subjectId: number) {
  const { after } = usePage()
  const dialog = useDialog()
  const saved = useFetched(() => $req.getData(Exam.GET_USER_EXAM_PLAN, { appid: 'app', examId: 0, subjectId }))
  const chosen = shallowRef<Partial<Plan>>({})
  /** Whether the last save turned reminders on; undefined if nothing was saved on this page. */
  const switchedTo = ref<boolean>()

  const plan = computed(() => ({ ...saved.model.value?.examId ? planOf(saved.model.value, Date.now()) : NO_PLAN, ...chosen.value }))
  const isReminded = computed(() => switchedTo.value ?? saved.model.value?.studyTimeSubscribe === 1)
  const isWhole = computed(() => gapsOf(plan.value).every(([isMissing]) => !isMissing))

  const choose = (choice: Partial<Plan>) => void (chosen.value = { ...chosen.value, ...choice })

  async function save(reminds: boolean): Promise<boolean> {
    const draft = { ...plan.value, examId: 0, subjectId, isSubscribe: Number(reminds), appid: 'app' } as const
    const { resultCode, resultMsg, model } = await $req.post(Exam.SAVE_EXAM_PLAN, draft)
    hideLoading()
    if (resultCode !== 'SUCCESS' || !model) {
      layer.info(resultMsg || '系统繁忙，请重试')
      return false
    }

    switchedTo.value = reminds
    globalData.refreshModule = 'xxjh'
    return true
  }

  /** Saves the plan although the phone does not allow reminders, and offers to allow them. */
  async function saveUnreminded() {
    if (await save(true) && await offerNotifications(dialog) === 'cancel') after(LEAVES_AFTER, route.goExamHome)
  }

  async function submit() {
    if (showFirstError(gapsOf(plan.value))) return
    if (isReminded.value && !mayNotify()) return saveUnreminded()

    showLoading({ title: '提交中', mask: true })
    if (!await save(isReminded.value)) return

    layer.info('保存成功')
    after(LEAVES_AFTER, () => returnTo(bankBrand.afterPlan))
  }

  async function switchReminder() {
    const reminds = !isReminded.value
    if (reminds && showFirstError(gapsOf(plan.value))) return

    if (reminds && !mayNotify()) await offerNotifications(dialog)
    else if (await save(reminds)) layer.info(reminds ? '您已开启学习计划消息订阅' : '您已关闭学习计划消息订阅')
  }

  /** `submit` and `switchReminder` both save the whole plan, so they must not run at the same time. */
  const { run } = useBusy((write: () => Promise<void>) => write())

  onShow(() => $cache.isLoginSync() && saved.load())

  return { saved, plan, isReminded, isWhole, choose, submit: () => run(submit), switchReminder: () => run(switchReminder) }
}
