/** Turns banks and study packages into the rows that the app expects. Their figures are counted in the pool of questions. */
import { html } from 'hono/html'
import type { AreaFigures, BuyArea, PackageItem } from '@/api/areas'
import { toYuan } from '@/api/prices'
import { classById, examOf } from '../../content/catalogue'
import type { Paper } from '../../content/papers'
import { papersOf, PaperType } from '../../content/papers'
import { questionsOf } from '../../content/pool'
import { sumOf } from '../../numbers'
import { priceOf } from '../purchase/products'
import type { ProductKind } from '../purchase/tables'
import type { Package, Packed } from './packages'
import type { Bank } from './product'

/** The app's names for the kinds of products in a package. */
const KINDS: Partial<Record<ProductKind, { type: PackageItem['type'], name: string }>> = {
  bank: { type: 'tiku', name: '题库' },
  course: { type: 'course', name: '课程' },
  material: { type: 'material', name: '资料' },
  paper: { type: 'paper', name: '试卷' },
  card: { type: 'souti', name: '搜题卡' },
}

/**
 * Gathers the titles from the sections of all given papers. The Set drops repeated titles and
 * keeps the order in which they first appear.
 */
const sectionTitles = (papers: Paper[]) => [...new Set(papers.flatMap(({ sections }) => sections.map(({ title }) => title)))]

/**
 * The names come from `classId` and the counts from `subjectIds`, so a package for a whole exam
 * can be counted over the subjects of its banks. `classId` must be in the catalogue and belong to
 * an exam, or reading the names throws. Without subjects, the counts are all zero.
 */
function figuresOf(classId: number, subjectIds: number[], region?: string): AreaFigures {
  const questions = subjectIds.flatMap(id => questionsOf(id, { region }))
  // The types stand in the same order as the names on the left, so the two must be changed
  // together.
  const [mocks, past] = [PaperType.mock, PaperType.past].map(type => subjectIds.flatMap(id => papersOf(id, { region, type })))
  // Only a class on level 3 shows its own short name; a wider one shows 全科. `kd` counts distinct
  // points, while `total` adds up the questions of each subject. The lists of section titles stay
  // undefined when there are no papers of that type.
  return {
    examName: examOf(classId)!.shortName,
    shortName: classById(classId)!.level === 3 ? classById(classId)!.shortName : '全科',
    total: questions.length,
    kd: new Set(questions.map(({ pointId }) => pointId)).size,
    mn: mocks.length,
    zt: past.length,
    mnQuestionTypeList: mocks.length > 0 ? sectionTitles(mocks) : undefined,
    ztQuestionTypeList: past.length > 0 ? sectionTitles(past) : undefined,
    stjj: Number(questions.some(({ videoId }) => videoId)),
  }
}

export const bankRow = ({ id, subjectId, name, days, price }: Bank, region?: string): BuyArea => ({
  id,
  areaName: `${name}（${days}天）`,
  areaType: 'tiku',
  tclassId: subjectId,
  areaContent: `按最新考试大纲整理的《${classById(subjectId)!.name}》题库，每道题都有答案和解析。`,
  isTiku: true,
  price: toYuan(price),
  expDay: days,
  sort: subjectId,
  otherData: figuresOf(subjectId, [subjectId], region),
})

/**
 * `price` and `salePrice` are the same figure. `originalPrice` is the price of the contents before
 * the plan's share is applied, so the difference is what the buyer saves.
 */
export function packageRow({ id, name, plan, classId, contents, price }: Package, region?: string): BuyArea {
  const held = (kind: string) => contents.filter(item => item.kind === kind)
  const [banks, courses] = [held('bank'), held('course')]
  // Kinds that the package does not hold are dropped: three banks and two courses give 题库 3 and 课程
  // 2, without zeros for the others.
  const counts = Object.entries(KINDS).map(([kind, { name }]) => [name, held(kind).length]).filter(([, count]) => count)
  // The product ids of the banks serve as subject ids for the figures, which works because a bank
  // for 365 days has the id of its subject. `courseIds` has a comma at both ends: courses 7 and 12
  // become ",7,12,", so a search for ",7," cannot hit 17.
  return {
    id,
    areaName: name,
    title: plan.title,
    areaType: 'group',
    areaContent: plan.about,
    tags: plan.tags.join(','),
    isTiku: banks.length > 0,
    paperMaterial: plan.isPrinted,
    price: toYuan(price),
    salePrice: toYuan(price),
    originalPrice: toYuan(priceOf(contents)),
    expDay: plan.days,
    sort: plan.number,
    soutiCount: plan.searches?.count ?? 0,
    videoNum: sumOf(courses, ({ lessonCount = 0 }) => lessonCount),
    courseIds: courses.length > 0 ? `,${courses.map(({ productId }) => productId).join(',')},` : undefined,
    otherData: {
      ...figuresOf(classId, banks.map(({ productId }) => productId), region),
      subProdCount: Object.fromEntries(counts),
      jpsp: Number(courses.length > 0),
      dzjy: Number(held('material').length > 0),
      zzm2: Number(!!plan.isPrinted),
    },
  }
}

/**
 * The kind must have an entry in `KINDS`, or this throws. For a bank, the product id is also
 * looked up as a subject.
 */
export const itemRow = ({ kind, productId, name, price, imgUrl, platId, searches }: Packed): PackageItem => ({
  type: KINDS[kind]!.type,
  id: productId,
  name,
  price: toYuan(price),
  imgUrl,
  platId,
  className: kind === 'bank' ? classById(productId)!.name : undefined,
  count: searches,
})

/**
 * The `html` helper escapes the texts put into it but keeps the nested list items as markup.
 * `String` needs a finished result, so no promise may be put into the template.
 */
const summary = (about: string, points: string[]) => String(html`<p>${about}</p><ul>${points.map(point => html`<li>${point}</li>`)}</ul>`)

const lasts = (days: number) => `付款后立即开通，有效期 ${days} 天；未到期时续费，在剩余时间上顺延`

/**
 * Takes the figures from `bankRow` without a region, so an exam divided by region gets an extra
 * line about the questions of the user's own region.
 */
export function bankSummary(bank: Bank) {
  const { areaContent = '', otherData: { total, kd, mn, zt } = {} } = bankRow(bank)
  // A count of zero is falsy and is filtered out. Five mocks and no past papers give just "5
  // 套模拟试卷"; with neither, the text is empty and its line is left out below.
  const papers = [mn && `${mn} 套模拟试卷`, zt && `${zt} 套历年真题`].filter(Boolean).join('、')
  return summary(areaContent, [
    `共 ${total} 道试题，覆盖 ${kd} 个考点，可按考点、题型或顺序练习`,
    ...papers ? [`${papers}，按考试时间作答，交卷就看成绩`] : [],
    ...examOf(bank.subjectId)!.byRegion ? ['以上为全国通用的内容，报考地区的试题和真题一并开通'] : [],
    lasts(bank.days),
  ])
}

/** The number of items that the summary of a package names. */
const NAMED = 6

/**
 * Names the first six items and counts the rest, so nine items end with "另有 3 项内容". An item with
 * searches shows their number in place of its name. The search card is packed last, so in a large
 * package it falls among the rest.
 */
export const packageSummary = ({ plan, contents }: Package) => summary(plan.about, [
  ...contents.slice(0, NAMED).map(({ name, searches }) => searches ? `${searches} 次搜题` : name),
  ...contents.length > NAMED ? [`另有 ${contents.length - NAMED} 项内容，一并开通`] : [],
  ...plan.isPrinted ? ['纸质培训讲义一套，填写收货地址后 3 个工作日内寄出'] : [],
  lasts(plan.days),
])
