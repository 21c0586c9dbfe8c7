import type { AiQuestion } from '@/api/ai'
import { AiPath } from '@/api/ai'
import type { Endpoint, Envelope, Fields, Told } from '@/api/endpoint'
import { completeModel } from '@/api/endpoint'
import { signBody } from '@/api/cipher'
import type { UploadedFile } from '@/api/upload'
import { siteConfig } from '@/config/siteConfig'
import type { HttpReply, StreamTask } from '@/shell/http'
import { httpRequest, httpStream, httpUpload } from '@/shell/http'
import { hideLoading, showLoading } from '@/shell/notice'
import { topPage } from '@/shell/stack'
import { $cache } from '@/utils/cache/userCache'
import { aesHelper } from './aesHelper'
import { layer } from './layer'
import { buildBody } from './requestBody'
import { throttle } from './throttle'
import { buildHeader, visitRecord } from './requestSender'

/** Fields that `send` reads itself. They are also sent to the service. */
interface RequestOptions {
  /** Sends a plain form, without encryption and signature. */
  noSign?: boolean
  /** Contains "login" if only logged-in users may send the request. */
  powGroup?: string
  /** Shows the message of a request that did not succeed. */
  isErrorAlert?: boolean
}

type Params<Ask> = Ask extends string ? Ask : Ask extends Record<string, never> ? RequestOptions : Ask & RequestOptions

export const FORM_TYPE = 'application/x-www-form-urlencoded;charset=utf-8'
const JSON_TYPE = 'application/json;charset=UTF-8'
const MULTIPART_TYPE = 'multipart/form-data'

const NO_NETWORK = '当前网络不可用，请检查网络设置'
const BUSY = '系统繁忙，请稍后再试'

/** Time in ms. For all replies within this time that report an expired login, the login page opens only once. */
const LOGIN_PROMPT_EVERY = 1000

const addressOf = (path: string) => path.includes('http') ? path : `${siteConfig.reqHost}/${path}`

const failed = (resultMsg = BUSY): Envelope<never> => ({ resultCode: 'fails', resultMsg })

/** `CodeID` reports an expired login only if it is a text: the number 4 means something else. */
const isLoginExpired = ({ CodeID, resultCode }: Envelope) =>
  CodeID === '4' || CodeID === '336' || resultCode === 'NOT_LOGIN'

function endLogin() {
  $cache.loginOut()
  throttle(() => $cache.isLoginSync(true), LOGIN_PROMPT_EVERY, endLogin)
}

/** Decrypts a model that is a text. The result is JSON or plain text. */
function readModel(model: unknown): unknown {
  if (typeof model !== 'string' || model === '') return model

  let text = model
  try {
    text = aesHelper.aesDecode2(model)
    return JSON.parse(text)
  } catch {
    return text
  }
}

/** Removes all fields that are `null`, so that default values apply to them. */
function dropNulls(value: unknown) {
  if (typeof value !== 'object' || value === null) return

  const fields = value as Fields
  for (const name in fields) {
    if (fields[name] === null && !Array.isArray(value)) delete fields[name]
    else dropNulls(fields[name])
  }
}

/** `sentToken` is the login that has sent the request. The refusal of an earlier login must not end the present one. */
function readReply(path: string, { statusCode, data, errMsg }: HttpReply, sentToken?: string): Envelope {
  if (statusCode === 0) return failed(errMsg.includes('-1') ? NO_NETWORK : BUSY)
  if (statusCode !== 200 || typeof data !== 'object' || data === null) return failed()

  const envelope = { ...data, model: readModel((data as Envelope).model) } as Envelope
  dropNulls(envelope)
  if (isLoginExpired(envelope)) {
    if (sentToken === $cache.getUserInfo()?.token) endLogin()
    return { ...envelope, resultCode: 'NOT_LOGIN', model: undefined, resultMsg: '登录已失效' }
  }
  return envelope.resultCode === 'SUCCESS' ? { ...envelope, model: completeModel(path, envelope.model) } : envelope
}

async function send(method: 'GET' | 'POST', path: string, params: Fields | string = {}): Promise<Envelope> {
  const { noSign, powGroup, isErrorAlert } = typeof params === 'string' ? {} as RequestOptions : params as RequestOptions
  const needsLogin = powGroup?.split(',').includes('login')
  if (!path || (needsLogin && !$cache.isLoginSync())) return failed()

  const body = noSign ? params : buildBody(params, path)
  const header = noSign
    ? { 'content-type': FORM_TYPE, 'clientType': 'APP' }
    : buildHeader(JSON_TYPE, signBody(body as string | undefined, aesHelper.signKey))
  const sentToken = $cache.getUserInfo()?.token
  const envelope = readReply(path, await httpRequest({ url: addressOf(path), method, header, data: body }), sentToken)
  if (isErrorAlert && envelope.resultCode !== 'SUCCESS' && !isLoginExpired(envelope)) {
    layer.info(envelope.resultMsg)
  }
  return envelope
}

export async function uploadForm<Model>(
  path: string,
  fields: Record<string, string | Blob>,
  header = buildHeader(MULTIPART_TYPE, signBody(undefined, aesHelper.signKey)),
): Promise<Model | null> {
  const form = { appId: '2', appSecret: siteConfig.uploadSecret, ...fields }
  const { data, statusCode } = await httpUpload(siteConfig.baseUploadUrl + path, form, header)
  const envelope = data as Envelope<Model> | undefined
  return statusCode === 200 && envelope?.resultCode === 'SUCCESS' ? envelope.model ?? null : null
}

/** Blocks all taps until the work has ended, or the user has left the page. */
export async function whileLoading<Result>(work: Promise<Result>, title = '请稍等'): Promise<Result> {
  showLoading({ title, mask: true })
  const page = topPage.value?.life
  const forget = page?.on('unload', hideLoading)
  return work.finally(() => {
    forget?.()
    if (!page?.hasEnded) hideLoading() // otherwise, the notice now belongs to another page
  })
}

const PICTURE = { prefix: 'thzcn', module: 'photo' }

/** The service returns either the address of a stored picture, or a record that contains the address. */
const addressIn = (picture: UploadedFile | string | null) =>
  (typeof picture === 'string' ? picture : picture?.accessUrl) ?? null

/**
 * All requests to the service's hosts go through here. No call throws: a failed request returns an envelope with the code
 * "fails", or null if only the model is returned.
 */
export const $req = {
  /** Returns the whole envelope, so that the caller can read its code. */
  post: <Ask, Reply>(path: Endpoint<Ask, Reply>, params?: Params<Ask>) =>
    send('POST', path, params as Fields) as Promise<Envelope<Reply>>,

  get: <Ask, Reply>(path: Endpoint<Ask, Reply>, params?: Params<Ask>) =>
    send('GET', path, params as Fields) as Promise<Envelope<Reply>>,

  /**
   * Returns the model. A success without content returns `undefined`, and anything but a success returns `null`.
   * `reply && reply.part` keeps the difference between `undefined` and `null`, but `reply?.part` does not.
   */
  async getData<Ask, Reply>(path: Endpoint<Ask, Reply>, params?: Params<Ask>): Promise<Told<Reply> | null> {
    const { resultCode, model } = await $req.post(path, params)
    return resultCode === 'SUCCESS' ? model as Told<Reply> : null
  },

  /** Returns the address of the stored picture, or null. */
  async upload(picture: Blob, showsLoading = false): Promise<string | null> {
    const upload = uploadForm<UploadedFile | string>('image/upload', { ...PICTURE, imgfile: picture })
    return addressIn(await (showsLoading ? whileLoading(upload) : upload))
  },

  /** For a picture as Base64 text, without the "data:" in front. */
  uploadBase64: async (base64Code: string): Promise<string | null> =>
    addressIn(await uploadForm<UploadedFile | string>('image/base64/upload', { ...PICTURE, base64Code }, {})),

  /** Records a visit. Callers need not wait for this. */
  addAction(fields: Fields) {
    void httpRequest({
      url: siteConfig.actionUrl,
      method: 'POST',
      header: { 'content-type': JSON_TYPE },
      data: JSON.stringify(visitRecord(fields)),
    })
  },

  /** The AI's answer in pieces. Each piece is passed on as soon as it arrives. */
  streamRequest: (question: AiQuestion): StreamTask => $req.streamRequestUrl(siteConfig.aiSearchUrl + AiPath.APP_STREAM, 'POST', question),

  streamRequestUrl: (url: string, method: 'GET' | 'POST', data: Fields): StreamTask => httpStream({
    url: addressOf(url),
    method,
    header: { ...buildHeader(JSON_TYPE, signBody(undefined, aesHelper.signKey)), Accept: 'text/event-stream' },
    data: method === 'GET' ? data : JSON.stringify(data),
  }),
}
