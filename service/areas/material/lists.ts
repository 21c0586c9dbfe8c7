/** Lists of materials by subject and by knowledge point, and the search for them. */
import { Exam } from '@/api'
import type { PageResult } from '@/api/endpoint'
import { findNamed } from '@/api/findNamed'
import type { MaterialItem, PointMaterialQuery } from '@/api/material'
import { FREE } from '@/api/material'
import { toYuan } from '@/api/prices'
import { classesOnPath, namesOfClass } from '../../content/catalogue'
import type { Material } from '../../content/materials'
import { materials, materialsIn, materialsOn, MaterialType } from '../../content/materials'
import { pageOf } from '../../database/paging'
import type { Call } from '../../http/answer'
import { answer } from '../../http/answer'
import { linkPoints } from '../practice/points'
import { materialCover } from './covers'
import { countsOf, readingOf } from './readings'

/**
 * The counterpart of FREE in `priceType`, used for materials and for the chapters of a book.
 */
export const PRICED = 2

/**
 * Without a visitor nothing is studied, and the database is not asked.
 */
const isStudied = (material: Material, { visitor, db }: Call) => !!visitor && !!readingOf(material, visitor, db)?.isStudied

/**
 * A missing price counts as 0 and makes the material free. Each call reads the counters, and for a
 * visitor the reading row too, so it should run on one page of materials and not on a whole list.
 */
export function itemOf(material: Material, call: Call): MaterialItem {
  const { id, title, kind, type, price = 0 } = material
  const { views, shares } = countsOf(material, call.db)
  return {
    id,
    materialTitle: title,
    materialAttr: kind,
    materialImg: materialCover(id),
    priceType: price ? PRICED : FREE,
    price: toYuan(price),
    isStudy: isStudied(material, call),
    isTop: type === MaterialType.book,
    viewCount: views,
    shareCount: shares,
  }
}

/**
 * The page is cut before the items are built. With 200 materials found and a size of 10, only 10
 * are looked up in the database.
 */
function itemPage(found: Material[], page: number, size: number, call: Call): PageResult<MaterialItem> {
  const { datas, totalCount } = pageOf(found, page, size)
  return { datas: datas.map(material => itemOf(material, call)), totalCount }
}

answer(Exam.GET_STU_DOC, ({ tclasspaths, pageNum, size, priceType, materialAttr, typeName, typeId }, call) => {
  // The last class on the path decides which materials are listed, and 0 stands in when the path
  // leads to no class. Only FREE narrows the list by price: any other `priceType` keeps free and
  // paid materials together. The filters for kind and type do nothing when their value is empty.
  const found = materialsIn(classesOnPath(tclasspaths).at(-1)?.id ?? 0)
    .filter(({ price }) => Number(priceType) !== FREE || !price)
    .filter(({ kind }) => !materialAttr || kind === materialAttr)
    .filter(({ type }) => (!typeName || type.typeName === typeName) && (!typeId || type.id === Number(typeId)))
  return itemPage(found, pageNum, size, call)
})

// The set compares objects by identity, so a type appears once because materials share the objects
// of MaterialType.
answer(Exam.GET_DOC_TYPE, ({ tclassId }) => [...new Set(materialsIn(tclassId).map(({ type }) => type))])

// The names of the subject's classes are searched along with the title, so a keyword can combine
// an exam with words of a title.
answer(Exam.SEARCH_MATERIALS, ({ keyword, page, limit }, call) =>
  itemPage(findNamed(materials, keyword, ({ title, subjectId }) => [title, ...namesOfClass(subjectId)]), page, limit, call))

/**
 * A point id that is 0, missing or not a number selects the materials of the whole subject.
 */
const onPoint = ({ loreId, tclassId }: PointMaterialQuery) => Number(loreId) ? materialsOn(loreId) : materialsIn(tclassId)

answer(Exam.GET_LORE_STUDY_MATERIALS, (ask, call) => itemPage(onPoint(ask), ask.pageNum, ask.size, call))

// `total` and `studys` cover all materials found, while `datas` holds one page. With 12 found and
// a size of 10, the first page has 10 items and `total` is 12. Counting the studied ones reads a
// row for each material found when there is a visitor.
answer(Exam.GET_LORE_STUDY_STATIS, (ask, call) => {
  const found = onPoint(ask)
  const studys = found.filter(material => isStudied(material, call)).length
  return { datas: itemPage(found, ask.pageNum, ask.size, call).datas, total: found.length, studys }
})

// A point without materials yields undefined, so no flag is set for it.
linkPoints(pointId => materialsOn(pointId).length > 0 ? { materialFlag: 1 } : undefined)
