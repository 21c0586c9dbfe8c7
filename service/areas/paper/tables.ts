import { index, integer, real, sqliteTable, text, uniqueIndex } from 'drizzle-orm/sqlite-core'
import type { ModeCode, PaperSource } from '@/api/attempt'
import { flag, id, json, now } from '../../database/columns'
import { owner } from '../account/tables'

/** What a paper is for, and what an attempt at it keeps of that. */
const purpose = () => ({
  /** The subject, or the bank of the user's own. */
  tclassId: integer().notNull(),
  isOwn: flag(),
  name: text().notNull(),
  /** The kind of practice, see `TestType`. */
  testType: integer().notNull(),
  /** Where the practice is of one type of question, or of one knowledge point. */
  questionType: integer(),
  loreId: integer(),
})

/** A paper that somebody had made for practice. */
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

/** One go at a paper. It is unfinished once it has been saved, and until it is handed in; before that it is no record, unless it is recited. */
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
  /** How long its clock has run, and had before the present visit: a visit may be saved more than once. */
  seconds: integer().notNull().default(0),
  earlierSeconds: integer().notNull().default(0),
  startTime: now(),
  /** When it was last saved, or handed in. */
  saveTime: integer(),
  endTime: integer(),
}, table => [
  index('tests_subject').on(table.uid, table.tclassId, table.saveTime),
  index('tests_paper').on(table.uid, table.paperId),
  index('tests_sitters').on(table.paperId, table.uid),
])

export type Test = typeof tests.$inferSelect

/** The one log: every answer that anybody has given, in a paper or one by one. All figures follow from it. */
export const answers = sqliteTable('answers', {
  id: id(),
  uid: owner(),
  tclassId: integer().notNull(),
  questionId: integer().notNull(),
  questionType: integer().notNull(),
  /** 0 in a bank of the user's own. */
  pointId: integer().notNull(),
  testType: integer().notNull(),
  /** The answer outlives the record of its attempt. */
  testId: integer().references(() => tests.id, { onDelete: 'set null' }),
  /** The letters of each option group, or a text for each blank. */
  answer: json<string[]>().notNull(),
  /** Empty for a text that its writer has not scored yet. */
  isRight: integer({ mode: 'boolean' }),
  score: real().notNull(),
  /** The user has started afresh: it counts in the report of its attempt, and nowhere else. */
  isCleared: flag(),
  addTime: now(),
}, table => [
  index('answers_question').on(table.uid, table.tclassId, table.questionId),
  index('answers_time').on(table.uid, table.tclassId, table.addTime),
  uniqueIndex('answers_test').on(table.testId, table.questionId),
])

export type LoggedAnswer = typeof answers.$inferSelect

/** The wrong-question book. The log fills it; a question leaves by the user's hand or by their rule. */
export const wrongQuestions = sqliteTable('wrongQuestions', {
  id: id(),
  uid: owner(),
  tclassId: integer().notNull(),
  questionId: integer().notNull(),
  pointId: integer().notNull(),
  /** The latest wrong one; empty where none was given. */
  answer: json<string[]>().notNull(),
  /** Right answers since then. */
  rightCount: integer().notNull(),
  addTime: now(),
}, table => [uniqueIndex('wrongQuestions_question').on(table.uid, table.tclassId, table.questionId)])

/** After how many right answers a question leaves somebody's book; with 0, or without a row, it stays. */
export const wrongRules = sqliteTable('wrongRules', {
  uid: owner().primaryKey(),
  rule: integer().notNull(),
})

/** A group that unlocks something for its members once it is full. */
export const helps = sqliteTable('helps', {
  id: id(),
  /** Who started it. */
  uid: owner(),
  /** What `activityId` names, see `offerHelp`. */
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

/** Questions, papers and materials that somebody has collected. */
export const collections = sqliteTable('collections', {
  id: id(),
  uid: owner(),
  /** What `dataId` names, see `Collected`. */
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
  /** What `dataId` names, such as "ShiTi" for a question. */
  type: text().notNull(),
  dataId: integer().notNull(),
  /** Of a note on a chapter: its book, and its title. */
  srcDataId: integer(),
  treeTitle: text(),
  tclassId: integer().notNull(),
  content: text().notNull(),
  addTime: now(),
}, table => [index('notes_item').on(table.uid, table.type, table.dataId)])
