import { Exam } from '@/api'
import type { PageQuery } from '@/api/endpoint'
import { bareKeyword } from '@/api/findNamed'
import type { ChangedQuestion, UserQuestion } from '@/api/ownBank'
import { asTyped } from '@/api/question'
import { database } from '@/shell/database'
import { log } from '@/shell/log'
import { $cache } from '@/utils/cache/userCache'
import { globalData } from '@/utils/comm/core/globalData'
import { $req } from '@/utils/comm/core/request'
import { time } from '@/utils/comm/core/time'
import { buildSql, saveRow, select, updateRow, write } from './statements'

/** A question of the user's own bank, as it was copied at `updateTime`. */
export type QuestRow = UserQuestion & { updateTime: string }

interface QuestQueries {
  list: PageQuery & { userUploadId?: number, keyword: string }
  info: { id: number }
  photo: PageQuery & { ids: number[] }
}

/** Number of questions in a full page of the service's list. */
const FULL_PAGE = 20

const questionRow = (question: ChangedQuestion) => ({
  title: question.title || '',
  content: question.content || '',
  questionType: question.questionType || 0,
  status: question.status || '',
  isAnswer: question.isAnswer || 0,
  answerContent: question.answerContent || '',
  answerAnalysis: question.answerAnalysis || '',
  gxQuestionId: question.gxQuestionId || 0,
  gxSort: question.gxSort || 0,
  gxContent: question.gxContent || '',
  userId: question.userId,
  userUploadId: question.userUploadId,
  updateTime: time.getCurrentTime('Y-M-D h:m:s'),
})

/** The highest id and the latest update among the user's stored questions; null if another user has logged in meanwhile. */
async function readLatest(userId: number) {
  const [latest] = await select<{ id: number | null, updateTime: string | null }>(
    'SELECT MAX(id) AS id, MAX(updateTime) AS updateTime FROM user_question WHERE userId = ?',
    [userId],
  )
  return userId === $cache.getUserId() ? { id: latest?.id ?? 0, updateTime: latest?.updateTime ?? undefined } : null
}

async function syncChangedQuestions(userId: number) {
  const latest = await readLatest(userId)
  if (!latest?.id) return

  const { model } = await $req.post(Exam.REFRESH_QUESTIONS, { endId: latest.id, refreshTime: latest.updateTime })
  if (model) await write(model.map(question => [updateRow('user_question', { id: question.id }, questionRow(question))]))
}

async function syncNewQuestions(userId: number, previousId = -1): Promise<void> {
  const latest = await readLatest(userId)
  if (!latest || latest.id <= previousId) return // the last page had no new questions, so the service would only send it again

  const { model } = await $req.post(Exam.LIST_QUESTIONS, { startId: latest.id })
  if (!model) return

  // a question may already be stored, even for another user, if two accounts have been merged
  const isStored = await write(model.map(question => saveRow('user_question', { id: question.id }, questionRow(question))))
  if (isStored && model.length >= FULL_PAGE) await syncNewQuestions(userId, latest.id)
}

const pageOf = ({ pageNum, pageSize }: PageQuery) => [pageSize, (pageNum - 1) * pageSize]

/** Puts "/" in front of characters that have a meaning in a LIKE pattern, so that they are searched for literally. */
const escapeLikeKeyword = (keyword: string) => keyword.replace(/[/%_]/g, '/$&')

const questQueries: { [Kind in keyof QuestQueries]: (params: QuestQueries[Kind]) => Promise<QuestRow[]> } = {
  list: ({ userUploadId = 0, keyword, ...page }) => select(
    `SELECT * FROM user_question WHERE userUploadId = ? AND replace(title, '＜', '<') LIKE ? ESCAPE '/' AND userId = ?
      ORDER BY id DESC LIMIT ? OFFSET ?`,
    [userUploadId, `%${escapeLikeKeyword(asTyped(bareKeyword(keyword)))}%`, $cache.getUserId(), ...pageOf(page)],
  ),
  info: ({ id }) => select('SELECT * FROM user_question WHERE id = ?', [id]),
  photo: ({ ids, ...page }) => select(
    'SELECT * FROM user_question WHERE id IN (?) AND userId = ? ORDER BY id DESC LIMIT ? OFFSET ?',
    [ids, $cache.getUserId(), ...pageOf(page)],
  ),
}

/** The phone's own copy of the user's uploaded questions. */
export const questionCopy = {
  /** Updates the copy from the service. A second call during an update does nothing. */
  async initDB() {
    if (globalData.isRefreshQuest) return

    globalData.isRefreshQuest = true
    try {
      const userId = $cache.getUserId()
      if (await database.open() && userId > 0) {
        await syncChangedQuestions(userId)
        await syncNewQuestions(userId)
      }
    } catch (error) {
      log.error('the questions could not be brought up to date', error)
    } finally {
      await database.close()
      globalData.isRefreshQuest = false
    }
  },

  /** "list" searches the titles of one bank for a keyword. The newest question is the first. */
  queryQuest: <Kind extends keyof QuestQueries>(kind: Kind, params: QuestQueries[Kind]) => questQueries[kind](params),

  /** Deletes questions by their ids, or all questions of whole banks, after the service has deleted them. */
  deleteQuests: (column: 'id' | 'userUploadId', ids: number[]) =>
    write([[buildSql(`DELETE FROM user_question WHERE ${column} IN (?)`, [ids])]]),
}
