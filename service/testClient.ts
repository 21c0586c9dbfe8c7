/*
 * Encrypts and signs the parameters of a call, posts them and decrypts the model of the reply,
 * while uploads go as a plain form with the upload secret in a field.
 */
import { decryptText, encryptText, signBody } from '@/api/cipher'
import type { Endpoint, Envelope } from '@/api/endpoint'
import { settings } from './settings'

/** Sends a request to a running service as the app does, for tests. */
export async function ask<Ask, Reply>(
  url: string,
  endpoint: Endpoint<Ask, Reply>,
  params: Ask,
  token = '',
): Promise<Envelope<Reply>> {
  const text = typeof params === 'string' ? params : JSON.stringify(params)
  // Parameters of {} are sent without a body, and the signature is then made from undefined.
  const body = text === '{}' ? undefined : encryptText(text, settings.encryptKey)
  const reply = await fetch(`${url}/service/business/${endpoint}`, {
    method: 'POST',
    headers: { 'content-type': 'application/json;charset=UTF-8', 'sign': signBody(body, settings.signKey), ...token && { token } },
    body,
  })
  // The status isn't checked: a reply that isn't JSON, such as the plain text of a 500, rejects
  // here.
  const envelope = await reply.json()
  return typeof envelope.model === 'string' ? { ...envelope, model: readText(envelope.model) } : envelope
}

function readText(model: string) {
  const text = decryptText(model, settings.encryptKey)
  // A decrypted 123 becomes a number, while text that doesn't parse is returned unchanged.
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

/** Uploads a document and returns its address. */
export async function upload(url: string, name: string, content: string | Buffer, token = ''): Promise<string> {
  const body = new FormData()
  body.set('appSecret', settings.uploadSecret)
  body.set('file', new File([new Uint8Array(Buffer.from(content))], name))
  // No content type is given, because fetch has to write the form's boundary into it.
  const { model } = await (await fetch(`${url}/service/upload/file/upload`, { method: 'POST', body, headers: { token } })).json()
  return model.accessUrl
}
