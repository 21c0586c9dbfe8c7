/** Answers for the page of a material, with the content that the user may see. */
import { Exam } from '@/api'
import { Collected } from '@/api/attempt'
import type { MaterialTreeNode } from '@/api/material'
import { FREE } from '@/api/material'
import { classById } from '../../content/catalogue'
import type { BookNode, Material } from '../../content/materials'
import { presentationOf } from '../../content/materials/presentation'
import type { Call } from '../../http/answer'
import { answer } from '../../http/answer'
import { dateTime, NEVER } from '../../time'
import { collectIdsOf } from '../paper/collections'
import { rightsTo } from '../purchase/rights'
import { fileAddress } from './files'
import { itemOf, PRICED } from './lists'
import { count, findMaterial, noteReading, owns, readingOf, refuseUnpaid } from './readings'

/** The publishing time of all materials. */
const PUBLISHED = '2026-09-01T09:00:00'

/** The number of paragraphs that a text shows before it is paid for, but never more than a third. */
const EXTRACT = 4

/**
 * The split is made behind each closing tag, so every piece keeps its tag and the joined extract
 * is a true beginning of the text. With 20 pieces a third is 6, and the limit cuts it to 4. With 9
 * pieces 3 are shown, and with 2 none.
 */
function extractOf(text: string) {
  const paragraphs = text.split(/(?<=<\/(?:p|ol|table|blockquote)>)/)
  return paragraphs.slice(0, Math.min(EXTRACT, Math.floor(paragraphs.length / 3))).join('')
}

/**
 * A text is the only kind that shows something before it is paid for. Books with a catalogue and
 * printed ones get undefined even when owned.
 */
function contentOf(material: Material, isOwned: boolean, call: Call) {
  if (material.kind === 'txt') return isOwned ? material.text : extractOf(material.text)
  return material.kind === 'file' && isOwned ? fileAddress(material, call) : undefined
}

/**
 * Calls itself for the children, so the tree keeps its depth. A leaf keeps undefined children.
 */
const nodeOf = ({ id, title, isFree, children }: BookNode): MaterialTreeNode =>
  ({ id, treeTitle: title, priceType: isFree ? FREE : PRICED, children: children?.map(nodeOf) })

/**
 * Needs a logged-in user, so the caller runs it only if there is a visitor.
 */
function ownRecordOf(material: Material, { user, db }: Call) {
  // Several rights may cover one material, and the one that ends last counts. Without a right the
  // maximum is 0, and then no expiry is sent, just as for a right that lasts until NEVER.
  const end = Math.max(0, ...rightsTo('material', user, db).filter(({ productId }) => productId === material.id).map(({ until }) => until))
  return {
    expireTime: end && end < NEVER ? dateTime(end) : undefined,
    isFavorite: collectIdsOf(Collected.material, [material.id], user, db).size > 0,
    lastChapter: readingOf(material, user, db)?.lastChapter ?? 0,
  }
}

// The page also opens without a login. `hasBuy` is then true for free materials only, and the
// fields of the user's own record are left out.
answer(Exam.GET_MATERIAL_BY_ID, ({ materialId }, call) => {
  const material = findMaterial(materialId)
  const hasBuy = owns(material, call.visitor, call.db)
  return {
    ...itemOf(material, call),
    tclassId: material.subjectId,
    materialDesc: presentationOf(material),
    materialUrl: contentOf(material, hasBuy, call),
    materialTrees: material.catalogue?.map(nodeOf),
    priceLimit: material.days,
    hasBuy,
    ...call.visitor && ownRecordOf(material, call),
  }
})

/** The code of a material is its id. */
answer(Exam.GET_DOC_DETAIL, ({ materialCode }) => {
  const { id, title, description, subjectId } = findMaterial(materialCode)
  return { id, materialTitle: title, materialDesc: description, addTime: PUBLISHED, tclassPath: classById(subjectId)!.classPath }
})

// findMaterial runs first, so an unknown id is refused before a counter row is written for it.
answer(Exam.ADD_VIEW_RECORD, ({ materialId }, { db }) => count('views', findMaterial(materialId), db))

answer(Exam.ADD_SHARE_RECORD, ({ materialId }, { db }) => count('shares', findMaterial(materialId), db))

answer(Exam.IS_STUDY, ({ materialId, isStudy }, { user, db }) => {
  const material = findMaterial(materialId)
  if (!owns(material, user, db)) refuseUnpaid()

  // Every value but 1 clears the mark. Only `isStudied` is passed, so the stored reading place
  // stays.
  noteReading(material, { isStudied: Number(isStudy) === 1 }, user, db)
  return true
})
