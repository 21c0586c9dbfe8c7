/** Study packages: their contents, their prices, and how they are sold. */
import { classById, examOf } from '../../content/catalogue'
import { exams } from '../../content/exams'
import type { PackagePlan, PackedKind } from '../../content/packagePlans'
import { packagePlans } from '../../content/packagePlans'
import { distinct, notForSale, priceOf, sell } from '../purchase/products'
import type { OrderLine } from '../purchase/tables'
import { addOnPrice, bankId, bankLine, findBank, isOnSale, shopPrice, subjectsOnSale, YEAR } from './product'

/** A product in a package, with the price that it has when it is sold alone. */
export interface Packed extends OrderLine {
  imgUrl?: string
  /** The account at the video cloud, for a course. */
  platId?: number
  lessonCount?: number
}

export interface Package {
  id: number
  plan: PackagePlan
  name: string
  /** The id of the subject or exam that the products are about. */
  classId: number
  subjectIds: number[]
  contents: Packed[]
  /** In fen. */
  price: number
}

const shelves = new Map<string, (subjectId: number) => Packed[]>()

/** Adds products of one kind to the study packages. `productsOf` returns those of a subject, the most important first. */
export const packWith = (kind: PackedKind, productsOf: (subjectId: number) => Packed[]) => void shelves.set(kind, productsOf)

packWith('bank', subjectId => [bankLine(bankId(subjectId, YEAR))])

function pack(plan: PackagePlan, classId: number, subjectIds: number[]): Package[] {
  const id = classId * 1000 + 900 + plan.number
  const name = `${classById(classId)!.shortName}${plan.title}`
  const products = Object.entries(plan.holds).flatMap(([kind, most]) => {
    const all = subjectIds.flatMap(subjectId => shelves.get(kind)?.(subjectId).slice(0, most) ?? [])
    return [...new Map(all.map(product => [product.productId, product])).values()] // a product can belong to several subjects
  })
  if (!products.some(({ kind }) => kind === plan.needs)) return []

  const { searches } = plan
  const card: Packed[] = searches ? [{ kind: 'card', productId: id, name: '学习包搜题卡', searches: searches.count, price: searches.price }] : []
  const contents = [...products, ...card]
  return [{ id, plan, name, classId, subjectIds, contents, price: shopPrice(priceOf(contents) * plan.share) }]
}

function packExam(examId: number) {
  const subjectIds = subjectsOnSale(examId)
  return packagePlans.flatMap((plan) => {
    if (plan.isForExam) return subjectIds.length > 1 ? pack(plan, examId, subjectIds) : []
    return subjectIds.flatMap(subjectId => pack(plan, subjectId, [subjectId]))
  })
}

let packed: Package[] | undefined

/** All packages. They are put together at the first use, when all areas have called `packWith`. */
const allPackages = () => packed ??= exams.flatMap(({ id }) => packExam(id))

export function findPackage(id: number | string) {
  const asked = Number(id)
  return allPackages().find(one => one.id === asked)
}

/** The packages for a subject, or for any subject of an exam. */
export function packagesFor(classId: number | string) {
  const asked = Number(classId)
  return allPackages().filter(({ subjectIds }) => isOnSale(asked) ? subjectIds.includes(asked) : examOf(subjectIds[0])!.id === asked)
}

export function packagesWith(kind: PackedKind, productId: number | string) {
  const asked = Number(productId)
  return allPackages().filter(({ contents }) => contents.some(item => item.kind === kind && item.productId === asked))
}

/** The packages that can be added to this one, at their lower price. */
export const addOnsOf = ({ plan, subjectIds }: Package): Package[] => allPackages()
  .filter(other => plan.addOns?.includes(other.plan.number) && subjectIds.includes(other.classId))
  .map(other => ({ ...other, price: addOnPrice(other.price) }))

/** The order line of a package. Everything in the package can be used for the days of the package. */
export function packageLine({ id, name, price, plan: { days }, contents }: Package): OrderLine {
  const includes = contents.map(({ kind, productId, name, searches }) => ({ kind, productId, name, days, searches }))
  return { kind: 'package', productId: id, name, price, days, includes }
}

const onSale = (id: number) => findPackage(id) ?? notForSale()

sell('package', {
  couponType: 12,

  /** An order of packages can also contain banks. */
  ordered: { orderType: 4, goodsOf: ids => ({ lines: ids.map(id => findBank(id) ? bankLine(id) : packageLine(onSale(id))) }) },

  combined({ areaList = [], addAreaIds = [] }) {
    const chosen = distinct(areaList).map(onSale)
    const offered = chosen.flatMap(addOnsOf)
    const added = chosen.length > 0 ? distinct(addAreaIds).map(id => offered.find(addOn => addOn.id === id) ?? notForSale()) : []
    return { lines: [...chosen.map(packageLine), ...added.map(addOn => ({ ...packageLine(addOn), isAddOn: true }))] }
  },
})
