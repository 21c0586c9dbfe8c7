import { index, integer, real, sqliteTable, text, uniqueIndex } from 'drizzle-orm/sqlite-core'
import type { ModeCode, PaperSource } from '@/api/attempt'
import { flag, id, json, now } from '../../database/columns'
import { owner } from '../account/tables'

/** Columns that say what a paper is for. An attempt copies them from its paper. */
const purpose = () => ({
  /** The id of the subject, or of the own bank. */
  tclassId: integer().notNull(),
  isOwn: flag(),
  name: text().notNull(),
  /** The kind of practice, see `TestType`. */
  testType: integer().notNull(),
  /** For practice of one type of questions, or of one knowledge point. */
  questionType: integer(),
  loreId: integer(),
})

/** Papers that the service has made for a user's practice. */
export const papers = sqliteTable('papers', {
  id: id(),
  uid: owner(),
  ...purpose(),
  questionIds: json<number[]>().notNull(),
  addTime: now(),
}, table => [index('papers_uid').on(table.uid)])

export interface TestSection {
  id: number
  title: string
  questionIds: number[]
}

/**
 * Attempts at papers. An attempt is unfinished from the first time that it is saved until it is
 * handed in. Before it is saved, it is not listed, except in recite mode.
 */
export const tests = sqliteTable('tests', {
  id: id(),
  uid: owner(),
  source: integer().$type<PaperSource>().notNull(),
  paperId: integer().notNull(),
  ...purpose(),
  mode: text().$type<ModeCode>().notNull(),
  provinceCode: text().notNull(),
  /** The paper as it was when the attempt began. */
  sections: json<TestSection[]>().notNull(),
  minutes: integer(),
  /** The answers by question id, until the hand-in moves them into the log. */
  draft: json<Record<number, string[]>>().notNull(),
  markedIds: json<number[]>().notNull(),
  /** The working time in seconds: in total, and before the current visit. A visit can be saved several times, so both are needed. */
  seconds: integer().notNull().default(0),
  earlierSeconds: integer().notNull().default(0),
  startTime: now(),
  /** The time when the attempt was last saved or handed in. */
  saveTime: integer(),
  endTime: integer(),
}, table => [
  index('tests_subject').on(table.uid, table.tclassId, table.saveTime),
  index('tests_paper').on(table.uid, table.paperId),
  index('tests_sitters').on(table.paperId, table.uid),
])

export type Test = typeof tests.$inferSelect

/** The log of all answers, in papers or to single questions. All figures are calculated from this log. */
export const answers = sqliteTable('answers', {
  id: id(),
  uid: owner(),
  tclassId: integer().notNull(),
  questionId: integer().notNull(),
  questionType: integer().notNull(),
  /** 0 for a question of an own bank. */
  pointId: integer().notNull(),
  testType: integer().notNull(),
  /** Null without an attempt, or when the attempt was deleted. The answer stays. */
  testId: integer().references(() => tests.id, { onDelete: 'set null' }),
  /** The letters of each option group, or a text for each blank. */
  answer: json<string[]>().notNull(),
  /** Null for a written answer that the user has not scored yet. */
  isRight: integer({ mode: 'boolean' }),
  score: real().notNull(),
  /** Whether the user has cleared the answer to start again. Cleared answers count only in the report of their attempt. */
  isCleared: flag(),
  addTime: now(),
}, table => [
  // contains all columns that `answersIn` checks. Otherwise, SQLite would read every answer to find the latest ones
  index('answers_question').on(table.uid, table.tclassId, table.questionId, table.isCleared, table.testType, table.questionType, table.pointId),
  index('answers_time').on(table.uid, table.tclassId, table.addTime),
  uniqueIndex('answers_test').on(table.testId, table.questionId),
])

export type LoggedAnswer = typeof answers.$inferSelect

/** The wrong-question books of all users. The log adds questions. Users remove them by hand, or by their rule. */
export const wrongQuestions = sqliteTable('wrongQuestions', {
  id: id(),
  uid: owner(),
  tclassId: integer().notNull(),
  questionId: integer().notNull(),
  pointId: integer().notNull(),
  /** The latest wrong answer. Empty if the user gave none. */
  answer: json<string[]>().notNull(),
  /** The number of right answers since the latest wrong one. */
  rightCount: integer().notNull(),
  addTime: now(),
}, table => [uniqueIndex('wrongQuestions_question').on(table.uid, table.tclassId, table.questionId)])

/** The number of right answers after which a question is removed from a user's book. With 0, or without a row, questions stay. */
export const wrongRules = sqliteTable('wrongRules', {
  uid: owner().primaryKey(),
  rule: integer().notNull(),
})

/** Groups of friends that unlock a prize for their members when they are complete. */
export const helps = sqliteTable('helps', {
  id: id(),
  /** The user who started the group. */
  uid: owner(),
  /** The kind of thing that `activityId` refers to, see `offerHelp`. */
  helpType: text().notNull(),
  activityId: integer().notNull(),
  addTime: now(),
  endTime: integer(),
}, table => [index('helps_uid').on(table.uid, table.activityId), index('helps_activity').on(table.helpType, table.activityId)])

export type Help = typeof helps.$inferSelect

export const helpMembers = sqliteTable('helpMembers', {
  id: id(),
  uid: owner(),
  helpId: integer().notNull().references(() => helps.id, { onDelete: 'cascade' }),
}, table => [index('helpMembers_uid').on(table.uid), index('helpMembers_help').on(table.helpId)])

/** Questions, papers and materials that users have collected. */
export const collections = sqliteTable('collections', {
  id: id(),
  uid: owner(),
  /** The kind of thing that `dataId` refers to, see `Collected`. */
  type: integer().notNull(),
  dataId: integer().notNull(),
  isOwn: flag(),
  tclassId: integer().notNull(),
  title: text().notNull(),
  addTime: now(),
}, table => [uniqueIndex('collections_item').on(table.uid, table.type, table.isOwn, table.dataId)])

export const notes = sqliteTable('notes', {
  id: id(),
  uid: owner(),
  /** The kind of thing that `dataId` refers to, such as "ShiTi" for a question. */
  type: text().notNull(),
  dataId: integer().notNull(),
  /** For a note on a chapter: the id of the book, and the title of the chapter. */
  srcDataId: integer(),
  treeTitle: text(),
  tclassId: integer().notNull(),
  content: text().notNull(),
  addTime: now(),
}, table => [index('notes_item').on(table.uid, table.type, table.dataId)])
