import { Common, Exam, ZHIXUE } from '@/api'
import { Collected } from '@/api/attempt'
import type { CardClass, KeptClass } from '@/api/kept'
import { Favourite } from '@/api/kept'
import type { RecordClass } from '@/api/records'
import { bankKind } from '@/features/question/questionTools'
import { $req } from '@/utils/comm/core/request'
import { useCollection } from './useCollection'

/** `ClassSwitch` does not show the first name of a path, so this one is empty. */
const named = ({ id, className }: KeptClass): RecordClass => ({ id, pathName: `-${className}` })
const onPath = ({ id, pathNameList }: CardClass): RecordClass => ({ id, pathName: pathNameList.join('-') })

const EVERY_SUBJECT = named({ id: 0, className: '全部' })
const CARD_TEXTS = { empty: '暂无数据', cancelled: '取消收藏成功' }

/** A list for each kind of collected items. With `isOwn`, the questions are from the user's own banks. */
export function useCollections({ isOwn, isMyIndex }: { isOwn: boolean, isMyIndex: boolean }) {
  const ofBank = (type: number) => useCollection({
    fetchSubjects: () => $req.getData(Exam.COLLECT_CLASS_LIST, { type, tikuType: isOwn ? 'person' : 'system' }),
    fallsBack: isMyIndex,
    fetchPage: (page, tclassId) => $req.getData(Exam.COLLECT_LIST, { ...page, type, tclassId, ...bankKind(isOwn) }),
    cancel: ({ id }) => $req.post(Exam.CANCEL_COLLECT, { id, ...bankKind(isOwn) }),
    texts: { empty: '暂无记录' },
  })

  return {
    ask: useCollection({
      fetchSubjects: async () => [EVERY_SUBJECT],
      fetchPage: async (page) => {
        const kept = await $req.getData(Common.LIST, { ...page, type: Favourite.question })
        return kept === null ? null : kept?.ask ?? []
      },
      cancel: ({ id }) => $req.post(Common.CANCEL, { id, type: Favourite.question }),
      texts: { empty: '暂无题目' },
    }),
    tk: ofBank(Collected.question),
    papers: ofBank(Collected.paper),
    kc: useCollection({
      fetchSubjects: async () => [EVERY_SUBJECT, ...(await $req.getData(Common.FAVORITE_TCLASS_TAB))?.map(named) ?? []],
      fetchPage: async (page, id) => {
        const kept = await $req.getData(Common.LIST, { ...page, type: Favourite.course, tclassId: id || undefined })
        return kept === null ? null : kept?.course ?? []
      },
      cancel: ({ id }) => $req.post(Common.CANCEL, { id, type: Favourite.course }),
      texts: { empty: '暂无课程/套餐', cancel: '删除' },
    }),
    zl: useCollection({
      fetchSubjects: async () => (await $req.getData(Exam.GET_COLLECT_TCLASS_TAB, { type: Collected.material }))?.map(named) ?? null,
      fetchPage: (page, tclassId) => $req.getData(Exam.COLLECT_LIST, { ...page, type: Collected.material, tclassId }),
      cancel: ({ id }) => $req.post(Exam.CANCEL_COLLECT, { id }),
      texts: { empty: '暂无资料' },
    }),
    jy: useCollection({
      fetchSubjects: async () => (await $req.getData(ZHIXUE.USER_COLLECT_MEDICINE_TCLASS_LIST))?.map(onPath) ?? null,
      fetchPage: (page, tclassId) => $req.getData(ZHIXUE.USER_COLLECT_MEDICINE_LIST, { ...page, type: Collected.material, tclassId }),
      cancel: ({ medicineId }) => $req.post(ZHIXUE.DO_COLLECT_MEDICINE, { medicineId, collect: false }),
      texts: CARD_TEXTS,
    }),
    mj: useCollection({
      fetchSubjects: async () => (await $req.getData(ZHIXUE.USER_COLLECT_MEMERY_TCLASS_LIST))?.map(onPath) ?? null,
      fetchPage: (page, tclassId) => $req.getData(ZHIXUE.USER_COLLECT_MEMERY_LIST, { ...page, type: Collected.material, tclassId }),
      cancel: ({ memeryId }) => $req.post(ZHIXUE.DO_COLLECT_MEMERY, { memeryId, collect: false }),
      texts: CARD_TEXTS,
    }),
  }
}
