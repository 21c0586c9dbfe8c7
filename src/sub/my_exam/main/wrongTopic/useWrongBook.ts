import { computed, proxyRefs, shallowRef, watch } from 'vue'
import { Exam, User } from '@/api'
import type { WrongLoreNode } from '@/api/records'
import type { NodeId } from '@/components/tree'
import { useBusy } from '@/composables/useBusy'
import { useDialog } from '@/composables/useDialog'
import { useFetched } from '@/composables/useFetched'
import { usePagedList } from '@/composables/usePagedList'
import { fetchMembership } from '@/features/bank/membership'
import { onReachBottom, onShow } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import type { Subjects } from './useSubjects'

interface WrongPoint {
  id: number
  name: string
  count: number
  children: WrongPoint[]
}

const CLEAR = {
  content: '你真的要清空全部错题吗？此操作不可恢复，请谨慎操作！如果想单独移除某道错题，请查看移除设置。',
}

const pointOf = ({ loId, loName, errorcount, childLores }: WrongLoreNode): WrongPoint =>
  ({ id: loId, name: loName, count: errorcount ?? 0, children: childLores?.map(pointOf) ?? [] })

/** The wrong questions of the shown subject, by knowledge point. If the service does not group them, they are shown as a list. */
export function useWrongBook(subjects: Subjects) {
  const dialog = useDialog()
  const book = () => ({ classId: subjects.current!.id, provinceCode: $cache.getProvince().code })
  const tree = useFetched(() => $req.getData(Exam.ERROR_QUESTION_LORE, book()))
  const list = usePagedList(page => $req.getData(Exam.ERROR_QUESTION_LIST, { ...book(), ...page }), { isShown: ({ stem }) => !!stem })
  const membership = useFetched(() => fetchMembership({ ...subjects.exam, tid: book().classId }))
  /** Id of the subject whose questions are in `list`. */
  const listedSubject = shallowRef<number>()
  const unfolded = shallowRef<ReadonlySet<NodeId>>()

  const points = computed(() => tree.model.value?.map(pointOf) ?? [])
  const isListed = computed(() => !points.value.length && listedSubject.value === subjects.current?.id)
  const rows = computed(() => isListed.value ? list.rows.value : [])
  const open = computed({
    get: () => unfolded.value ?? new Set(points.value.slice(0, 1).map(({ id }) => id)),
    set: ids => unfolded.value = ids,
  })

  /** Loads the wrong questions again. The old ones are shown until the new ones have arrived. */
  async function load() {
    if (!subjects.current) return

    void membership.load()
    await tree.load()
    if (tree.status.value === 'load') return // a later call has started

    const keepRows = isListed.value
    listedSubject.value = points.value.length ? undefined : subjects.current.id
    if (!points.value.length) await list.restart({ keepRows })
  }

  function loadAfresh() {
    tree.clear()
    membership.clear()
    listedSubject.value = unfolded.value = undefined
    return load()
  }

  const { run: clear } = useBusy(async () => {
    if (await dialog.ask(CLEAR) !== 'confirm') return

    const { resultCode, resultMsg } = await $req.post(User.DELETE_ALL_ERROR, { tclassId: book().classId })
    if (resultCode !== 'SUCCESS') return layer.info(resultMsg || '系统错误，请重试')

    layer.info('操作成功')
    void loadAfresh()
  })

  const loadIfLoggedIn = (loader: () => Promise<void>) => $cache.isLoginSync() && loader()

  watch(() => subjects.current?.id, () => loadIfLoggedIn(loadAfresh))
  onShow(() => loadIfLoggedIn(load))
  onReachBottom(() => rows.value.length > 0 && list.loadMore())

  return proxyRefs({
    points,
    open,
    rows,
    /** The status that is shown below the questions. */
    status: computed(() => isListed.value ? list.status.value : tree.status.value),
    isMember: computed(() => !!membership.model.value?.isMember),
    retry: () => rows.value.length ? list.loadMore() : load(),
    clear,
  })
}
