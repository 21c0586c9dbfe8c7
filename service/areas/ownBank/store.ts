/** Whose a bank is, and how questions get into it. */
import { and, eq } from 'drizzle-orm'
import type { Repeatable } from '@/api/ownBank'
import type { DraftQuestion, Stem } from '@/api/question'
import type { Db } from '../../database/connection'
import type { Call } from '../../http/answer'
import { refuse } from '../../http/answer'
import type { Somebody } from '../account/tables'
import { textOf } from '../question/forms'
import { lastSaves, ownBanks, ownQuestions } from './tables'

/** So many rows go into one statement. */
const BATCH = 200

export const findBank = (id: number, { uid }: Somebody, db: Db) =>
  db.select().from(ownBanks).where(and(eq(ownBanks.id, id), eq(ownBanks.uid, uid))).get()

/** Somebody else's bank is as good as none. */
export const bankOf = (id: number, { user, db }: Call) => findBank(Number(id), user, db) ?? refuse('NOT_FOUND', '题库不存在或已被删除')

/** A tag of a picture. Browsers take "image" for one too. Its address is noted if it leads to this service, from wherever. */
const PICTURE = /<im(?:g|age)(?=[\s/])(?: src="(?:https?:\/\/[^/"]*)?(\/service\/(?:upload\/files|pictures)\/[\w.-]+"))?/gi

/** Another server would learn who reads the question, so a picture from there stays a text. */
const withOwnPictures = (text: string) =>
  text.replace(PICTURE, (tag, address?: string) => address ? `<img src="${address}` : `＜${tag.slice(1)}`)

const inAllTexts = <Value>(value: Value, change: (text: string) => string): Value =>
  JSON.parse(JSON.stringify(value), (_, part) => typeof part === 'string' ? change(part) : part)

export function columnsOf(question: DraftQuestion) {
  const { title, questionType, option, strAnswerList = [], jiexiText = '' } = inAllTexts(question, withOwnPictures)
  const stem: Stem = { type: String(questionType), content: title, isParse: true, option }
  return {
    title: withOwnPictures(textOf(title)), // what stood around a tag may have become one
    content: JSON.stringify(stem),
    questionType,
    isAnswer: Number(strAnswerList.length > 0),
    answerContent: JSON.stringify({ strAnswerList }),
    answerAnalysis: jiexiText,
    changeTime: Date.now(),
  }
}

/** Gives what the record of a document says of them. */
export function addQuestions(questions: DraftQuestion[], bank: Somebody & { id: number }, db: Db) {
  const place = { userId: bank.uid, userUploadId: bank.id, status: 'FINISHED', gxQuestionId: 0, gxSort: 0, gxContent: '' }
  for (let at = 0; at < questions.length; at += BATCH) {
    db.insert(ownQuestions).values(questions.slice(at, at + BATCH).map(question => ({ ...place, ...columnsOf(question) }))).run()
  }
  return { added: questions.length, unanswered: questions.filter(({ strAnswerList }) => !strAnswerList?.length).length }
}

/** A save whose reply was lost comes again with its key, and adds nothing a second time. */
export function saveOnce({ saveKey }: Repeatable, { user: { uid }, db }: Call, save: () => number) {
  if (!saveKey) return save()

  const last = db.select().from(lastSaves).where(eq(lastSaves.uid, uid)).get()
  if (last?.saveKey === saveKey) return last.result

  const saved = { saveKey, result: save() }
  db.insert(lastSaves).values({ uid, ...saved }).onConflictDoUpdate({ target: lastSaves.uid, set: saved }).run()
  return saved.result
}
