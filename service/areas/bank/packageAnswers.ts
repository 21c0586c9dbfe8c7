/** Answers for the pages that show study packages. */
import { Exam, ZHIXUE } from '@/api'
import type { BuyArea, PackageDetail } from '@/api/areas'
import { toYuan } from '@/api/prices'
import { classById, classesOnPath, examOf } from '../../content/catalogue'
import type { Call } from '../../http/answer'
import { answer } from '../../http/answer'
import { idsIn } from '../../http/protocol'
import { notForSale, priceOf } from '../purchase/products'
import { mayUse } from '../purchase/rights'
import { bankRow, itemRow, packageRow, packageSummary } from './areaRows'
import { packageCover } from './covers'
import type { Package } from './packages'
import { addOnsOf, findPackage, packagesFor, packagesWith } from './packages'
import { findBank, subjectsOnSale } from './product'

/**
 * Without a size, `slice` ends at undefined and keeps all packages.
 */
const rows = (packages: Package[], size?: number, region?: string) => packages.slice(0, size).map(one => packageRow(one, region))

/**
 * Without a visitor the answer is false, and no rights are looked up.
 */
const owns = (id: number | string, { visitor, db }: Call) => !!visitor && mayUse('package', Number(id), visitor, db)

interface OtherAreas {
  listOf: (classId: number) => BuyArea[]
  detailOf: (id: number) => PackageDetail | undefined
}

/**
 * Filled through `offerAreas` and keyed by `areaType`. The list endpoint picks one entry by that
 * key, while the detail endpoint has only an id and asks them all.
 */
const otherAreas = new Map<string, OtherAreas>()

/** Adds packages that are not for sale. The app asks for them at the same endpoints, with an `areaType` of their own. */
export const offerAreas = (areaType: string, areas: OtherAreas) => otherAreas.set(areaType, areas)

/** The bank of a subject, or the banks of all subjects of an exam. All of them are for 365 days. */
const banksIn = (classId: number) => subjectsOnSale(classId).filter(id => id === classId || classById(classId)!.level === 2).map(id => findBank(id)!)

answer(Exam.GET_AREA_LIST, ({ paths, courseId, size, areaType, provinceCode }) => {
  // The last class on the path is the narrowest one. 0 stands for a path that leads to no class.
  const classId = classesOnPath(paths).at(-1)?.id ?? 0
  if (areaType === 'tiku') return banksIn(classId).slice(0, size).map(bank => bankRow(bank, provinceCode))

  const packages = courseId ? packagesWith('course', courseId) : packagesFor(classId)
  // Another area answers even with an empty list, since `??` passes over only a missing one. Study
  // packages are returned when no area is registered for the type.
  return otherAreas.get(areaType)?.listOf(classId).slice(0, size) ?? rows(packages, size, provinceCode)
})

/** For a package with courses, how much cheaper it is than its parts. */
const saleDescOf = ({ videoNum, originalPrice = 0, price = 0 }: BuyArea) => videoNum ? `立省${Math.floor(originalPrice - price)}元` : undefined

// Filters by name before cutting to size, so the size counts matching packages. A row with
// courses, an original price of 300 and a price of 199.5 gets 立省100元, as the saving is rounded
// down.
answer(Exam.GET_ALL_TCLASS_BUY_AREA, ({ tclassId, areaName = '', size }, { origin }) =>
  rows(packagesFor(tclassId).filter(({ name }) => name.includes(areaName)), size)
    .map(row => ({ ...row, areaImg: packageCover(row.id, origin), saleDesc: saleDescOf(row) })))

// The answer is keyed by the ids asked for, and an id without packages keeps an empty list.
answer(Exam.GET_TCLASSES_BUY_AREA, ({ ids, provinceCode }) =>
  Object.fromEntries(idsIn(ids).map(id => [id, packagesFor(id).map(one => packageRow(one, provinceCode))])))

/** The packages that the app shows under a found question: those with a bank and with searches. */
answer(Exam.GET_GROUP_AREA_BY_CLASS_IDS, ({ classIds }) => {
  // The Set removes packages found through several classes. This works by identity, because
  // `packagesFor` returns the same objects from the one list of packages each time.
  const packages = new Set(idsIn(classIds).flatMap(packagesFor))
  return rows([...packages].filter(({ plan }) => plan.holds.bank && plan.searches))
})

answer(Exam.GET_GROUP_AREA_BY_COURSE_ID, ({ courseId, limit }) => rows(packagesWith('course', courseId), limit))

// Any type other than `course` is looked up as a material.
answer(Exam.GET_MATERIAL_BY_AREA, ({ materialId, materialType, size }, { origin }) =>
  rows(packagesWith(materialType === 'course' ? 'course' : 'material', materialId), size)
    .map(row => ({ ...row, areaImg: packageCover(row.id, origin) })))

// Unknown ids are skipped. `addOnsOf` has already lowered the prices, so they are only converted
// here.
answer(Exam.RELATE_AREAS, ({ areaIds }) => idsIn(areaIds)
  .flatMap(id => findPackage(id) ?? [])
  .flatMap(addOnsOf)
  .map(({ id, name, plan, price }) => ({ id, areaName: `${name}（${plan.days}天）`, price: toYuan(price) })))

answer(Exam.BUYED_AREA, ({ id }, call) => owns(id, call))

answer(Exam.AREA_GROUP_DETAIL, ({ id, tclassId }, call) => {
  // The other areas are asked in the order in which they were added, and the first detail found is
  // the answer. They come before the study packages, so their ids must not overlap with package
  // ids.
  const other = [...otherAreas.values()].map(({ detailOf }) => detailOf(Number(id))).find(Boolean)
  if (other) return other

  const found = findPackage(id) ?? notForSale()
  const { classPath } = classById(found.classId)!
  // Shows the subject that the user came from if the package covers it, and otherwise the first
  // one. For the subjects 1011, 1012 and 1013, a `tclassId` of 1012 gives 1012, and 201 gives
  // 1011.
  const subject = classById(found.subjectIds.find(subjectId => subjectId === Number(tclassId)) ?? found.subjectIds[0])!
  const exam = examOf(subject.id)!
  return {
    area: {
      ...packageRow(found),
      areaImg: packageCover(found.id, call.origin),
      summary: found.plan.hasNoSummary ? '' : packageSummary(found),
      tclassId: subject.id,
      tclassPaths: classPath,
      classList: classesOnPath(classPath).map(({ id }) => ({ id })),
      details: found.contents.map(itemRow),
    },
    permission: owns(id, call),
    currentClassId: subject.id,
    currentClassName: subject.name,
    currentClassCode: subject.code,
    examId: exam.id,
    examName: exam.name,
  }
})

// Builds one entry for each subject on sale, keyed by its id, and leaves out subjects without a
// package that has the tag. The price covers all tagged packages of the subject together, and
// `areaIds` names them.
answer(ZHIXUE.GET_EXAM_GROUP_AREA_TCLASS_INFO, ({ tclassId, tag }) => Object.fromEntries(subjectsOnSale(tclassId).flatMap((subjectId) => {
  const tagged = packagesFor(subjectId).filter(({ plan }) => plan.tags.includes(tag))
  const price = toYuan(priceOf(tagged))
  return tagged.length > 0 ? [[subjectId, { tclassName: classById(subjectId)!.name, price, areaIds: tagged.map(({ id }) => id) }]] : []
})))
