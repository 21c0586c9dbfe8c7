/** Reads the document of a thesis, and takes the order for its check. */
import { randomUUID } from 'node:crypto'
import { Lunwen } from '@/api'
import type { ThesisOrder, ThesisPlatform } from '@/api/lunwen'
import { countCharacters, isNoticePhone, lengthRefusal, THESIS_LIMITS } from '@/api/lunwen'
import { addresses } from '../../../addresses'
import type { CheckPlatform } from '../../../content/thesis'
import { checkOf, checkPlatforms, COMPARED_WITH } from '../../../content/thesis'
import { readDocument } from '../../../documents/readDocument'
import { answer, answerSlowly, refuse } from '../../../http/answer'
import { takeOrder } from '../../purchase/ordering'
import { statusOf } from '../../purchase/orders'
import { notForSale } from '../../purchase/products'
import type { OrderLine } from '../../purchase/tables'
import { theses } from '../tables'
import { library } from './library'
import { overlapOf } from './overlap'

/** In characters, with white space. A longer text would not fit into the requests that follow. */
const LONGEST_TEXT = 2 * THESIS_LIMITS.mostCharacters

const shown = ({ id, code, name, versions }: CheckPlatform, origin: string): ThesisPlatform => ({
  id,
  code,
  name,
  homePage: `${addresses(origin).thesisCheck}/verify`,
  introRange: COMPARED_WITH,
  introAlgorithm: '忽略标点和空格，逐字比对连续相同的片段',
  introVersion: versions.map(({ name, shortestMatch }) => `${name}（连续${shortestMatch}字相同即标记）`).join('、'),
  introLanguage: '中文',
  introTime: '1分钟内',
  versions: versions.map(({ id, name, price }) => ({ id, name, price })),
})

answer(Lunwen.GET_PLATFROM, (_, { origin }) => checkPlatforms.map(platform => shown(platform, origin)))

answerSlowly(Lunwen.GET_PAPER_CXT, async ({ fileUrl }, { uploads, place }) => {
  const { text } = await readDocument(await uploads.read(fileUrl), place) ?? refuse('FILE_ERROR', '文档无法读取，请另存为docx或txt后重新上传')
  if (text.length > LONGEST_TEXT) refuse('LENGTH_ERROR', '论文字数不能超过10万字')
  return countCharacters(text) > 0 ? text : refuse('FILE_ERROR', '文档中没有文字，请重新上传')
})

/** The order line of a check. It contains the title, so each thesis has its own order. The price is for each thousand characters, rounded up. */
export function checkLine({ title, content, versionId }: Pick<ThesisOrder, 'title' | 'content' | 'versionId'>): OrderLine {
  const { platform, version } = checkOf(versionId) ?? notForSale()
  const price = version.price * Math.ceil(countCharacters(content) / 1000)
  return { kind: 'thesisCheck', productId: version.id, name: `${platform.name}论文查重（${version.name}）《${title}》`, price }
}

answer(Lunwen.CALC_PRICE, ask => checkLine({ ...ask, title: '' }).price)

function checkOrder({ title, author, phone, content, platformId, versionId }: ThesisOrder) {
  const fits = (text: string, most: number) => typeof text === 'string' && text.length > 0 && text.length <= most
  if (!fits(title, THESIS_LIMITS.title) || !fits(author, THESIS_LIMITS.author)) refuse('PARAM_ERROR', '输入信息不正确，请检查输入内容')
  if (!isNoticePhone(phone)) refuse('PHONE_ERROR', '手机号格式有误')
  if (checkOf(versionId)?.platform.id !== Number(platformId)) notForSale()

  const refusal = lengthRefusal(countCharacters(content))
  if (refusal) refuse('LENGTH_ERROR', refusal)
}

/** The data that is stored for a thesis. Its text is cut into the passages that the check has found. */
export function examine({ title, author, content, versionId }: Pick<ThesisOrder, 'title' | 'author' | 'content' | 'versionId'>) {
  const { version } = checkOf(versionId)!
  return { title, author, versionId: version.id, reportKey: randomUUID(), ...overlapOf(content, library(), version.shortestMatch) }
}

/** Takes the order for a check. If an open order is requested again, it is for the document that came last. */
answer(Lunwen.SUB_ORDER, (order, call) => {
  checkOrder(order)
  const created = takeOrder({ lines: [checkLine(order)] }, order, call)
  if (call.envelope.extraInfoMap?.paidBefore) return created

  const thesis = { ...examine(order), noticePhone: order.phone }
  call.db.insert(theses).values({ uid: call.user.uid, orderId: created.orderId, ...thesis })
    .onConflictDoUpdate({ target: theses.orderId, set: thesis })
    .run()
  return created
})

answer(Lunwen.GET_ORDER_STATUS, ({ orderId }, call) => statusOf(orderId, call))
