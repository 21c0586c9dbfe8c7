import { computed, reactive } from 'vue'
import { Exam } from '@/api'
import { useFetched } from '@/composables/useFetched'
import { ownBankBrand } from '@/config/ownBankBrand'
import { siteConfig } from '@/config/siteConfig'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

const { lists } = ownBankBrand

const forUser = (isListed?: boolean) => () => isListed && $cache.isLoginSync()

/** A list that is shown only after the lists above it have loaded, so that it does not move while the user taps it. */
function useList<Row>(isWanted: () => unknown, fetch: () => Promise<Row[] | null>) {
  const { model, status, load } = useFetched(async (above: Promise<unknown>) => {
    const [rows] = await Promise.all([isWanted() ? fetch() : [], above])
    return rows
  })
  return reactive({ rows: computed(() => model.value ?? []), isTold: computed(() => !!model.value), status, load })
}

/** The lists of the user's banks that the brand has. They load again each time the page shows. */
export function useMyBanks() {
  const all = {
    bought: useList(forUser(true), () => $req.getData(Exam.ALL_AREA_LIST)),
    core: useList(forUser(lists.core), () => $req.getData(Exam.ALL_AUTH_LIST, { auth: 'jingpin' })),
    own: useList(forUser(lists.own), () => $req.getData(Exam.GET_USER_TIKU_LIST, { curTikuId: 0 })),
    followed: useList(forUser(lists.followed), () => $req.getData(Exam.GET_ATTEND_EXAM_LIST)),
    fixed: useList(() => lists.fixed, () => $req.getData(Exam.GET_CLASS_BY_IDS, { ids: siteConfig.examList })),
  }
  const load = () => Object.values(all).reduce<Promise<unknown>>((above, list) => list.load(above), Promise.resolve())
  const status = computed(() => (['load', 'fail'] as const).find(state => Object.values(all).some(list => list.status === state)))
  const isComplete = computed(() => Object.values(all).every(({ isTold }) => isTold))

  onShow(load)

  return { ...all, status, isComplete, load }
}
