/** How materials are sold, and the lists of the materials that a user owns. */
import { Exam } from '@/api'
import { classById } from '../../content/catalogue'
import type { Material } from '../../content/materials'
import { materialById, materialsIn, MaterialType } from '../../content/materials'
import type { Call } from '../../http/answer'
import { answer } from '../../http/answer'
import { packWith } from '../bank/packages'
import { materialsOf, shelve } from '../paper/myMaterials'
import { notForSale, sell } from '../purchase/products'
import type { OrderLine } from '../purchase/tables'
import { materialCover } from './covers'

const EBOOK_ORDER = 9

/**
 * An unknown id and a free material are both refused, so a line always has a price.
 */
export function materialLine(id: number): OrderLine {
  const { title, price, days } = materialById(id) ?? notForSale()
  return price ? { kind: 'material', productId: id, name: title, price, days } : notForSale()
}

const isElectronic = ({ kind }: Material) => kind !== 'paper'

// Each ordered id becomes one line, and an id that is not for sale stops the whole order.
sell('material', { ordered: { orderType: EBOOK_ORDER, goodsOf: ids => ({ lines: ids.map(materialLine) }) } })

// Free materials must be filtered out first, because materialLine would refuse them and the
// package could not be built. Printed ones are left out as well.
packWith('material', subjectId => materialsIn(subjectId).filter(one => one.price && isElectronic(one)).map(({ id }) => materialLine(id)))

// Yields undefined for an unknown id or a printed material. The type id must be set here, since
// `shelved` drops entries without one.
shelve('material', (id) => {
  const material = materialById(id)
  if (!material || !isElectronic(material)) return undefined

  const { title, kind, subjectId, type } = material
  return { materialTitle: title, materialAttr: kind, materialImg: materialCover(id), tclassId: subjectId, typeId: type.id }
})

/** The materials that the user owns. Papers are in the same list, but have no type, so they are left out. */
const shelved = ({ user, db }: Call) => materialsOf(user, db).filter(({ typeId }) => typeId)

// Each subject appears once, in the order in which its first material is listed.
answer(Exam.GET_MY_MATERIAL_TCLASS_TAB, (_, call) =>
  [...new Set(shelved(call).map(({ tclassId }) => tclassId))].map(id => ({ id, className: classById(id)!.name })))

// Filtering the fixed list of types, not the user's materials, gives each type once and in the
// same order for everybody.
answer(Exam.GET_MY_MATERIAL_TYPES, ({ tclassId }, call) => {
  const ofSubject = shelved(call).filter(material => material.tclassId === Number(tclassId))
  return Object.values(MaterialType).filter(({ id }) => ofSubject.some(({ typeId }) => typeId === id))
})
