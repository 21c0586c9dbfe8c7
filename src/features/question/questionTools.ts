import { Exam, User } from '@/api'
import type { BankKind } from '@/api/attempt'
import { Collected } from '@/api/attempt'
import type { Envelope } from '@/api/endpoint'
import { appConfigHelper } from '@/utils/bus/comm/appConfigHelper'
import { loginHelper } from '@/utils/bus/comm/loginHelper'
import { $cache } from '@/utils/cache/userCache'
import { layer } from '@/utils/comm/core/layer'
import { $req } from '@/utils/comm/core/request'
import { route } from '@/utils/comm/core/route'
import { byGroup } from './questionView'
import type { SheetQuestion } from './sheet'

/** Spread into a request: tells the service that a question belongs to a bank of the user's own. */
export const bankKind = (isOwn: boolean): BankKind => isOwn ? { tikuType: 'person' } : {}

const changing = new WeakSet<SheetQuestion>()

const tellReason = ({ resultMsg }: Envelope) => layer.info(resultMsg)

/** Loads the answer if the body does not contain it. Returns false if the service does not give it. */
export async function ensureSolution(question: SheetQuestion, paperId = 0): Promise<boolean> {
  const view = question.view!
  if (view.answers.length || view.analysis) return true

  const reply = await $req.post(Exam.BACK_ANSWER, { questionId: question.id, paperId, ...bankKind(question.isOwn) })
  if (reply.resultCode !== 'SUCCESS' || !reply.model) {
    tellReason(reply)
    return false
  }
  const { answer, analysis, lores: points, dbExt: commentary = '', videoId } = reply.model
  question.view = { ...view, answers: byGroup(answer, view.groups), analysis, points, commentary, videoId }
  return true
}

/** Tells the user that a text was confirmed, because nothing else in an exam shows this. */
export const tellTextCounts = () => layer.info('已作答，交卷前可以修改')

/** Adds the question to the user's collection under a subject, or removes it. */
export async function toggleCollect(question: SheetQuestion, tclassId: number, onRefusal: (reply: Envelope) => void = tellReason) {
  const { questionId, view, collectId, isOwn } = question
  if (!view || changing.has(question)) return

  changing.add(question)
  const reply = collectId
    ? await $req.post(Exam.CANCEL_COLLECT, { id: collectId, ...bankKind(isOwn) })
    : await $req.post(Exam.ADD_COLLECT, { type: Collected.question, collectId: questionId, title: view.stem, tclassId, ...bankKind(isOwn) })
  changing.delete(question)

  if (reply.resultCode === 'SUCCESS') question.collectId = collectId ? 0 : Number(reply.model ?? 0)
  else onRefusal(reply)
}

/** Opens the page for reporting an error in a question. Users without a login are asked to log in. */
export async function reportError({ questionId }: Pick<SheetQuestion, 'questionId'>, sceneCode = '', about: { errorType?: 0 | 1, title?: string } = {}) {
  const page = route.getHistoryPage()
  const { userId, userName } = await loginHelper.getUserInfo(true)
  if (!userId || !userName) return

  const ticket = await $req.getData(User.CORRECTION_TICKET, { questionId })
  if (!$cache.isLoginSync() || route.getHistoryPage() !== page) return // the login has expired, or the user has opened another page

  appConfigHelper.toProtocol('TKERROR', { questionId, userid: userId, username: userName, errorType: 0, ...about, sceneCode, ticket })
}
