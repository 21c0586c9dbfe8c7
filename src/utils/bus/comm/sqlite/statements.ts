/** The tables of the phone's own database, and the statements that read and write them. */
import type { Statement } from '@/shell/database'
import { database } from '@/shell/database'
import { log } from '@/shell/log'

type Value = string | number | null | undefined
type Columns = Record<string, Value>

database.define([
  `CREATE TABLE IF NOT EXISTS user_question (
    id INT(11) NOT NULL PRIMARY KEY, title varchar(2000), content TEXT, questionType int(11), status varchar(10),
    isAnswer int(11), answerContent TEXT, answerAnalysis TEXT, gxQuestionId int(11), gxSort int(11), gxContent TEXT,
    userId int(11), userUploadId int(11), updateTime datetime
  )`,
  `CREATE TABLE IF NOT EXISTS t_down_course (
    courseId INT(11) NOT NULL, userId INT(11), name varchar(200), imgUrl varchar(500), videoNum INT(11),
    lecturerNames varchar(200), expireDate varchar(20), chapterJson TEXT
  )`,
  `CREATE TABLE IF NOT EXISTS t_down_video (
    vid varchar(100) NOT NULL, userId INT(11), title varchar(200), courseId INT(11), chapterId INT(11),
    duration INT(11), fileSize INT(11), progress INT(11), downStatus varchar(20), addDate varchar(20),
    finishDate varchar(20)
  )`,
])

/** Texts are stored and searched with "？" in place of "?". A list in `values` gets one "?" for each of its elements. */
export function buildSql(template: string, values: (Value | Value[])[] = []): Statement {
  let at = 0
  const sql = template.replaceAll('?', () => {
    const value = values[at++]
    return Array.isArray(value) ? value.map(() => '?').join() : '?'
  })
  const bind = values.flat().map(value => typeof value === 'string' ? value.replaceAll('?', '？') : value ?? null)
  return { sql, bind }
}

export const select = <Row>(template: string, values: (Value | Value[])[]) => database.select<Row>(buildSql(template, values))

export const equal = (columns: Columns, glue: string) => Object.keys(columns).map(name => `${name} = ?`).join(glue)

export const updateRow = (table: string, key: Columns, columns: Columns) => buildSql(
  `UPDATE ${table} SET ${equal(columns, ', ')} WHERE ${equal(key, ' AND ')}`,
  [...Object.values(columns), ...Object.values(key)],
)

/** Updates the row with this key, or adds it if there is none. Only a new row gets the `first` columns. */
export function saveRow(table: string, key: Columns, columns: Columns, first: Columns = {}): Statement[] {
  const row = { ...key, ...first, ...columns }
  const insert = buildSql(
    `INSERT INTO ${table} (${Object.keys(row)}) SELECT ? WHERE NOT EXISTS (SELECT 1 FROM ${table} WHERE ${equal(key, ' AND ')})`,
    [Object.values(row), ...Object.values(key)],
  )
  return [updateRow(table, key, columns), insert]
}

/** Writes records, each with its statements. Records without a required value are left out. Returns false if nothing was written. */
export async function write(records: Statement[][]): Promise<boolean> {
  const complete = records.filter(statements => statements.every(({ bind }) => !bind.includes(null)))
  if (complete.length < records.length) log.error('a record without its required values was not stored')
  return complete.length > 0 && database.execute(complete.flat())
}
