/*
 * Fills the database with sample rows about materials. Han gets four material orders, then a
 * reading position, a bookmark and a chapter note that share BOOK and NETWORK_PLANS. Every
 * material gets reader counts computed from its id, and Wang and Zhao become members of one help
 * group.
 */
import { CHAPTER_NOTE } from '@/api/material'
import { chapterOf, materials } from '../../content/materials'
import { samples } from '../../database/samples'
import { daysAgo } from '../../time'
import { HAN, WANG, ZHAO } from '../account/samples'
import { helpMembers, helps, notes } from '../paper/tables'
import { sampleOrder } from '../purchase/samples'
import { materialLine } from './product'
import { findMaterial, noteReading } from './readings'
import { bookmarks, materialCounts } from './tables'

const BOOK = findMaterial(1011001)
/**
 * The chapter has to exist in BOOK, since the first block destructures it without a check.
 */
const NETWORK_PLANS = chapterOf(BOOK, 1011001121)!

samples('bought materials', (db) => {
  // The index completes the order id, so the ids run from ZL202600010 to ZL202600013.
  for (const [at, id] of [1012101, 1011002, 1011101, BOOK.id].entries()) sampleOrder(`ZL20260001${at}`, materialLine(id), HAN, db)

  const { id: chapterId, title: treeTitle } = NETWORK_PLANS
  noteReading(BOOK, { lastChapter: chapterId }, HAN, db)
  db.insert(bookmarks).values({ uid: HAN.uid, materialId: BOOK.id, chapterId }).run()
  const place = { type: CHAPTER_NOTE, tclassId: BOOK.subjectId, srcDataId: BOOK.id, dataId: chapterId, treeTitle }
  db.insert(notes).values({ uid: HAN.uid, ...place, content: '总时差看总工期，自由时差看紧后工作。', addTime: daysAgo(2) }).run()
})

/** The first materials of a subject have the most readers. */
samples('readers of the materials', (db) => {
  db.insert(materialCounts).values(materials.map(({ id }) => {
    // The counts fall with the last three digits of the id: 1011001 gets 4200 + 67 = 4267 views,
    // 1011101 gets 418 + 70 = 488. An id ending in 000 would divide by zero.
    const views = Math.round(4200 / Math.sqrt(id % 1000)) + id % 97
    return { materialId: id, views, shares: Math.round(views / 31), downloads: Math.round(views / 9) }
  })).run()
})

/** Wang's group still needs one more friend. */
samples('a group for materials', (db) => {
  // The inserted row is read back because the member rows below need its id.
  const help = db.insert(helps).values({ id: 801, uid: WANG.uid, helpType: '', activityId: 1011801, addTime: daysAgo(0.2) }).returning().get()
  db.insert(helpMembers).values([WANG, ZHAO].map(({ uid }) => ({ uid, helpId: help.id }))).run()
})
