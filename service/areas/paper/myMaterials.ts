/** The papers and study materials that a user has a right to. */
import { Exam } from '@/api'
import type { MyMaterial } from '@/api/records'
import { paperById } from '../../content/papers'
import type { Db } from '../../database/connection'
import { pageOf } from '../../database/paging'
import { answer } from '../../http/answer'
import type { Somebody } from '../account/tables'
import { rightsTo } from '../purchase/rights'
import type { ProductKind } from '../purchase/tables'

/** A product in the list of the user's materials, with the subject and the type under which it is listed. */
type Shelved = Omit<MyMaterial, 'id' | 'materialId'> & { tclassId: number, typeId?: number }

const shelves = new Map<ProductKind, (productId: number) => Shelved | undefined>()

/** Adds a kind of products to the lists of users' materials. If `describe` returns undefined, the product is left out. */
export const shelve = (kind: ProductKind, describe: (productId: number) => Shelved | undefined) => shelves.set(kind, describe)

/** All materials of a person, each once, the newest first. */
export const materialsOf = (person: Somebody, db: Db) => [...shelves]
  .flatMap(([kind, describe]) => [...new Map(rightsTo(kind, person, db).map(({ productId, id }) => [productId, id]))]
    .flatMap(([materialId, id]) => {
      const shelved = describe(materialId)
      return shelved ? { ...shelved, id, materialId } : []
    }))
  .sort((one, other) => other.id - one.id)

answer(Exam.GET_MY_MATERIALS, ({ page, limit, materialType, tclassId, typeId }, { user, db }) => {
  const asked = materialsOf(user, db)
    .filter(material => !materialType || material.materialAttr === materialType)
    .filter(material => !tclassId || material.tclassId === Number(tclassId))
    .filter(material => !typeId || material.typeId === Number(typeId))
  return pageOf(asked, page, limit)
})

shelve('paper', (id) => {
  const paper = paperById(id)
  return paper && { materialAttr: 'paper', materialTitle: paper.name, itemCount: paper.questionCount, tclassId: paper.subjectId }
})
