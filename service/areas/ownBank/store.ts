/** Whose a bank is, and how questions get into it. */
import { and, desc, eq, inArray, sql } from 'drizzle-orm'
import type { Repeatable } from '@/api/ownBank'
import type { DraftQuestion, Stem } from '@/api/question'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { refuse } from '../../http/answer'
import type { Somebody } from '../account/tables'
import { textOf } from '../question/forms'
import { lastSaves, ownBanks, ownQuestions } from './tables'

export const findBank = (id: number, { uid }: Somebody, db: Db) =>
  db.select().from(ownBanks).where(and(eq(ownBanks.id, id), eq(ownBanks.uid, uid))).get()

/** Somebody else's bank is as good as none. */
export const bankOf = (id: number, { user, db }: Call) => findBank(Number(id), user, db) ?? refuse('NOT_FOUND', '题库不存在或已被删除')

/** The tag of a picture that leads to this service, from wherever. Browsers take "image" for one too. */
const OWN_PICTURE = /<im(?:g|age) src="(?:https?:\/\/[^/"]*)?(\/service\/(?:upload\/files|pictures)\/[\w.-]+")/gi
const FOREIGN_PICTURE = new RegExp(`(?!${OWN_PICTURE.source})<(?=im(?:g|age)[\\s/])`, 'gi')

/** Another server would learn who reads the question, so a picture from there stays a text. */
const withOwnPictures = (text: string) => text.replace(FOREIGN_PICTURE, '＜').replace(OWN_PICTURE, '<img src="$1')

export function columnsOf({ title, questionType, option, strAnswerList = [], jiexiText = '' }: DraftQuestion) {
  const content = withOwnPictures(title)
  const options = option && Object.fromEntries(Object.entries(option).map(([letter, text]) => [letter, withOwnPictures(text)]))
  const stem: Stem = { type: String(questionType), content, isParse: true, option: options }
  return {
    title: withOwnPictures(textOf(content)), // what stood around a tag may have become one
    content: JSON.stringify(stem),
    questionType,
    isAnswer: Number(strAnswerList.length > 0),
    answerContent: JSON.stringify({ strAnswerList: strAnswerList.map(withOwnPictures) }),
    answerAnalysis: withOwnPictures(jiexiText),
    changeTime: Date.now(),
  }
}

const { placeholder } = sql

/** What differs from question to question. */
const COLUMNS = {
  title: placeholder('title'),
  content: placeholder('content'),
  questionType: placeholder('questionType'),
  isAnswer: placeholder('isAnswer'),
  answerContent: placeholder('answerContent'),
  answerAnalysis: placeholder('answerAnalysis'),
  changeTime: placeholder('changeTime'),
}

/** Gives what the record of a document says of them. */
export function addQuestions(questions: DraftQuestion[], bank: Somebody & { id: number }, db: Db) {
  const place = { userId: bank.uid, userUploadId: bank.id, status: 'FINISHED', gxQuestionId: 0, gxSort: 0, gxContent: '' }
  const insert = db.insert(ownQuestions).values({ ...place, ...COLUMNS }).prepare() // once: for each of 2000, that would keep others waiting
  for (const question of questions) insert.run(columnsOf(question))
  return { added: questions.length, unanswered: questions.filter(({ strAnswerList }) => !strAnswerList?.length).length }
}

/** Until somebody has saved so often again, their phone has long repeated what it had no reply to. */
const REMEMBERED_SAVES = 50

/** A save whose reply was lost comes again with its key, and adds nothing a second time, whatever was saved since. */
export function saveOnce({ saveKey }: Repeatable, { user: { uid }, db }: Call, save: () => number) {
  if (!saveKey) return save()

  const own = eq(lastSaves.uid, uid)
  const same = db.select().from(lastSaves).where(and(own, eq(lastSaves.saveKey, saveKey))).get()
  if (same) return same.result

  const result = save()
  db.insert(lastSaves).values({ uid, saveKey, result }).run()
  const oldest = db.select({ id: lastSaves.id }).from(lastSaves).where(own).orderBy(desc(lastSaves.id)).limit(1).offset(REMEMBERED_SAVES)
  db.delete(lastSaves).where(inArray(lastSaves.id, oldest)).run()
  return result
}
