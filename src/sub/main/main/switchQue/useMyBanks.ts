import { computed, reactive, ref } from 'vue'
import { Exam } from '@/api'
import { useFetched } from '@/composables/useFetched'
import { ownBankBrand } from '@/config/ownBankBrand'
import { siteConfig } from '@/config/siteConfig'
import { onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'

const { lists } = ownBankBrand

const forUser = (isListed?: boolean) => () => isListed && $cache.isLoginSync()

/** The lists of the user's banks that the brand has, asked for at each show. */
export function useMyBanks() {
  /** The lists appear together, so that none pushes another away from under a finger. */
  const isReady = ref(false)

  function useList<Row>(isWanted: () => unknown, fetch: () => Promise<Row[] | null>) {
    const { model, status, load } = useFetched(async () => isWanted() ? fetch() : [])
    return reactive({ rows: computed(() => isReady.value && model.value ? model.value : []), status, load })
  }

  const all = {
    bought: useList(forUser(true), () => $req.getData(Exam.ALL_AREA_LIST)),
    core: useList(forUser(lists.core), () => $req.getData(Exam.ALL_AUTH_LIST, { auth: 'jingpin' })),
    own: useList(forUser(lists.own), () => $req.getData(Exam.GET_USER_TIKU_LIST, { curTikuId: 0 })),
    followed: useList(forUser(lists.followed), () => $req.getData(Exam.GET_ATTEND_EXAM_LIST)),
    fixed: useList(() => lists.fixed, () => $req.getData(Exam.GET_CLASS_BY_IDS, { ids: siteConfig.examList })),
  }

  async function load() {
    await Promise.all(Object.values(all).map(list => list.load()))
    isReady.value = true
  }

  const status = computed(() => (['load', 'fail'] as const).find(state => Object.values(all).some(list => list.status === state)))

  onShow(load)

  return { ...all, status, load }
}
