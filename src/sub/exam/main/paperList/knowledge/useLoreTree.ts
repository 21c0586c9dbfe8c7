import { computed, proxyRefs, ref, shallowRef, watch } from 'vue'
import { Exam } from '@/api'
import type { LoreNode } from '@/api/practice'
import type { NodeId } from '@/components/tree'
import { useFetched } from '@/composables/useFetched'
import { sendProgress } from '@/features/paper/unsentProgress'
import { useLorePractice } from '@/features/practice/useLorePractice'
import { usePremium } from '@/features/practice/usePremium'
import { onPullDownRefresh, onShow } from '@/shell/page'
import { WHOLE_COUNTRY } from '@/utils/cache/records'
import { $cache } from '@/utils/cache/userCache'
import { briefly } from '@/utils/comm/core/briefly'
import { $req } from '@/utils/comm/core/request'
import { branchesDownTo } from './openBranches'

export interface TreeSubject {
  tclassId: number
  /** The code of the subject. If it is missing, the tree is for the chosen subject. */
  code?: string
  /** 1: the subject comes from a link, and may have no questions in the user's region. */
  loadType?: number
}

interface TreeOptions {
  /** Whether the points include their lessons and materials. */
  hasLinks?: boolean
  /** Chooses the points down to which the tree opens at first. */
  shows: (point: LoreNode) => boolean
}

/** The knowledge points of a subject with the user's figures. They load again each time the page shows or is pulled down. */
export function useLoreTree(subject: TreeSubject, { hasLinks, shows }: TreeOptions) {
  const premium = usePremium('kdlx', () => subject.tclassId)
  const isLogin = ref(false)
  const open = shallowRef<ReadonlySet<NodeId>>(new Set())

  const ask = (provinceCode?: string) => $req.getData(Exam.GET_LORE_TREE_BY_CODE, {
    code: subject.code || 'tCode',
    provinceCode,
    isJingpin: Number(premium.isOn),
    ...hasLinks && { courseOrMaterial: 1 },
  })

  const { model, status, load, clear } = useFetched(async () => {
    isLogin.value = $cache.isLoginSync()
    await briefly(sendProgress())
    const regional = await ask($cache.getProvince().code)
    return subject.loadType === 1 && !regional?.some(({ counts }) => counts) ? ask(WHOLE_COUNTRY.code) : regional
  })

  const points = computed(() => model.value?.filter(({ counts }) => counts) ?? [])
  const total = computed(() => points.value.reduce((sum, { counts }) => sum + counts, 0))

  premium.read()
  onShow(load)
  onPullDownRefresh(load)

  watch(() => premium.isOn, () => {
    clear()
    void load()
  })

  // only the first load opens branches, so that the user's open branches stay open when the figures change
  watch(model, (now, before) => now && !before && (open.value = new Set(branchesDownTo(now, shows))))

  return proxyRefs({ premium, isLogin, points, total, open, status, load, ...useLorePractice(load, { tclassId: subject.tclassId, isPremium: () => premium.isOn }) })
}

export type LoreTree = ReturnType<typeof useLoreTree>
