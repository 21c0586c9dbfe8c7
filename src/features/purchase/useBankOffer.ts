import { computed, proxyRefs, ref, shallowRef } from 'vue'
import { Common, Exam } from '@/api'
import type { SubjectList } from '@/api/areas'
import type { SubjectRow } from '@/api/common'
import { findSubjects } from '@/api/findNamed'
import { useFetched } from '@/composables/useFetched'
import { shopBrand } from '@/config/shopBrand'
import { usePage } from '@/shell/page'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { bankBasket } from './baskets'
import { studiedClassIds } from './buyerClass'
import { fetchConfig } from './configs'
import { readTiers } from './pricing'
import { mainFirst, useSelection } from './useSelection'
import { readDayChoices } from './validity'

/** Number of subjects on the page. The picker has all subjects. */
const DRAWN_SUBJECTS = 15
const USUAL_DAYS = shopBrand.sellsYearsOnly ? [365] : [30, 90, 365]
const WORDS = { keepOne: '请至少保留一个科目', chooseOne: '请至少选择一个科目' }

/** Id of the exam on sale: the exam of the class `tclassId`, otherwise the user's exam. 0 if there is none, null if the request failed. */
async function findExamId(tclassId: number): Promise<number | null> {
  if (!tclassId) return $cache.getStudiedClass()?.sid ?? 0

  const { resultCode, model: found } = await $req.post(Exam.GET_TCLASS_BY_ID, { tclassId })
  if (!found?.id) return resultCode === 'fails' ? null : 0
  return found.tclassLv === 3 ? found.parentId : tclassId
}

async function fetchSubjects(tclassId: number, majorId?: number) {
  const examId = majorId || await findExamId(tclassId)
  if (examId === null) return null

  const list: SubjectList | null | undefined = examId
    ? await $req.getData(Common.GET_CLASS, { tclassId: examId, lv: 1, needTikuAreaPrice: 1, isUniteVip: 1 })
    : { data: [] }
  return list && { ...list, examId }
}

/** Loads everything together, because the first price on the page should be the final one. */
async function fetchTerms(tclassId: number, majorId?: number) {
  const [list, tiers, usualDays, jointNote] = await Promise.all([
    fetchSubjects(tclassId, majorId),
    fetchConfig('tiku_discount'),
    shopBrand.sellsYearsOnly ? '' : fetchConfig('member_expireDay'),
    fetchConfig('joint_member_activation_new'),
  ])
  return list && { ...list, tiers: readTiers(tiers), usualDays: Number(usualDays), jointNote }
}

/**
 * The banks of an exam that are on sale: for which subjects, for how many days, and with which partner's free membership.
 * The exam is in the page's address. With `majorId`, the subjects are those of a school's major.
 */
export function useBankOffer(majorId?: number) {
  const { query } = usePage()
  const tclassId = Number(query.tclassId) || 0
  /** The subjects that are ticked at first, besides the main one. */
  const addedIds = query.addedIds?.split(',').map(Number)
  const { model: terms, status, load } = useFetched(() => fetchTerms(tclassId, majorId))

  const subjects = computed(() => terms.value?.data ?? [])
  const tiers = computed(() => terms.value?.tiers ?? [])
  const main = computed<SubjectRow | undefined>(() => {
    const wanted = tclassId || $cache.getStudiedClass()?.tid
    return subjects.value.find(({ id }) => id === wanted) ?? subjects.value[0]
  })

  const dayChoices = computed(() => {
    const listed = readDayChoices(terms.value?.areaExpiryDays)
    return listed.length > 0 ? listed : USUAL_DAYS
  })
  const chosenDays = ref(Number(query.expDay))
  const days = computed(() => {
    const wanted = chosenDays.value || terms.value?.usualDays || 30
    return dayChoices.value.includes(wanted) ? wanted : dayChoices.value[0]
  })

  const bankOf = ({ id }: SubjectRow, time = days.value) => terms.value?.tikuAreaPrice?.[id]?.find(bank => bank.days === time)

  const joints = computed(() => terms.value?.uniteProductList?.filter(({ matchDays }) => matchDays === days.value) ?? [])
  const jointId = ref<number>()
  const joint = computed(() => joints.value.find(({ id }) => id === jointId.value) ?? joints.value.at(0))

  const found = shallowRef<SubjectRow[]>()
  const selection = useSelection<SubjectRow>({
    drawn: () => mainFirst(subjects.value, main.value).slice(0, DRAWN_SUBJECTS),
    rows: () => found.value ?? mainFirst(subjects.value, main.value),
    first: () => mainFirst(subjects.value.filter(({ id }) => addedIds?.includes(id)), main.value),
    isFixed: subject => subject.id === main.value?.id || !bankOf(subject),
    words: WORDS,
  })

  function search(text: string) {
    const hits = text ? findSubjects(subjects.value, text) : undefined
    if (hits?.length === 0) layer.info('未搜索到科目')
    else found.value = hits
  }

  /** The chosen subjects with the prices of their banks. A subject without a price is left out, even the main one. */
  const ordered = computed(() => selection.bought.flatMap((subject) => {
    const bank = bankOf(subject)
    return bank ? [{ ...subject, bank }] : []
  }))

  const basket = computed(() => bankBasket({
    subjects: ordered.value,
    examId: terms.value?.examId ?? 0,
    joint: joint.value,
    tiers: tiers.value,
    classIds: majorId ? studiedClassIds() : [terms.value?.examId ?? 0, main.value?.id ?? 0],
  }))

  return proxyRefs({
    status,
    load,
    examId: computed(() => terms.value?.examId),
    subjects,
    main,
    ordered,
    selection,
    hasMore: computed(() => subjects.value.length > DRAWN_SUBJECTS),
    search,
    bankOf,
    tiers,
    dayChoices,
    days,
    chooseDays: (time: number) => void (chosenDays.value = time),
    joints,
    joint,
    jointNote: computed(() => terms.value?.jointNote),
    chooseJoint: (id: number) => void (jointId.value = id),
    basket,
  })
}

export type BankOffer = ReturnType<typeof useBankOffer>
