import { setImmediate } from 'node:timers/promises'
import type { Context, MiddlewareHandler } from 'hono'
import { Hono } from 'hono'
import type { Envelope } from '@/api/endpoint'
import { addresses } from '../addresses'
import type { Asked } from './answer'
import { isAnswered, modelOf, routes } from './answer'
import type { builtApp } from './builtApp'
import { bodyOf } from './bodies'
import { partsOf } from './multipart'
import { pathOnHost, readForm, readSigned, sealed } from './protocol'
import { refusalOf } from './refusal'

/** Runs the work and returns its reply: an envelope with the model, or with the refusal. */
async function reply(c: Context<Asked>, work: (path: string) => unknown): Promise<Envelope> {
  const { envelope } = c.var.call
  try {
    envelope.model = await work(pathOnHost(c.req.path))
    return envelope
  } catch (error) {
    return { ...envelope, ...refusalOf(error, c.req.path) }
  }
}

const onlyEndpoints: MiddlewareHandler = async (c, next) => isAnswered(pathOnHost(c.req.path)) ? next() : c.notFound()

/** The body of a request, or the query of a GET. */
const textOf = (c: Context) => c.req.method === 'GET' ? new URL(c.req.url).search.slice(1) : c.req.text()

/** In characters. Deciphering a longer body takes a while. */
const LARGE = 100_000

/** Lets the service answer other requests first. Requests that have just arrived are handled only in the second turn. */
async function othersAreServed() {
  await setImmediate()
  await setImmediate()
}

/** Answers the business API, which is signed and enciphered. */
async function business(c: Context<Asked>) {
  const text = await textOf(c)
  const body = () => c.req.method === 'GET' ? decodeURIComponent(text) : text
  return c.json(sealed(await reply(c, async (path) => {
    const ask = readSigned(body(), c.req.header('sign'))
    if (text.length > LARGE) await othersAreServed()
    c.var.call.uploads.claimNamedIn(ask)
    return modelOf(path, ask, c.var.call)
  })))
}

/** Answers hosts that receive plain forms. */
async function forms(c: Context<Asked>) {
  const text = await textOf(c)
  return c.json(await reply(c, path => modelOf(path, readForm(text), c.var.call)))
}

async function upload(c: Context<Asked>) {
  const { uploads, origin } = c.var.call
  return c.json(await reply(c, async (path) => {
    const form = await uploads.receiveForm(partsOf(bodyOf(c), c.req.header('content-type')))
    return uploads.store(path === 'file/upload', form, addresses(origin).uploads)
  }))
}

/** Routes of all hosts of the remote service, each under its own path. */
export const hosts = (app?: ReturnType<typeof builtApp>) => new Hono<Asked>()
  .route('/', routes)
  .all('/business/*', onlyEndpoints, business)
  .all('/config/api/*', onlyEndpoints, forms)
  .all('/pay/callback/*', onlyEndpoints, forms)
  .on('POST', ['/upload/image/upload', '/upload/image/base64/upload', '/upload/file/upload'], upload)
  .get('/upload/files/:name', c => c.var.call.uploads.send(c, c.req.param('name')))
  // the app's own pictures, for cards that are shared outside the app
  .get('/images/app/thz/*', c => app?.(c, pathOnHost(c.req.path).slice('app/thz'.length)) ?? c.notFound())
