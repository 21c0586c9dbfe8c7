import { randomUUID } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { extname, join } from 'node:path'
import type { Context } from 'hono'
import type { Fields } from '@/api/endpoint'
import type { UploadedFile } from '@/api/upload'
import { settings } from '../settings'
import { refuse } from './refusal'
import { sendFile } from './sendFile'

const MB = 1024 * 1024
export const LARGEST = { picture: 15 * MB, document: 50 * MB }

/** What nobody has claimed yet lies apart. Anybody can send it, so the oldest makes room for the newest. */
const UNCLAIMED = 'unclaimed'
const MOST_UNCLAIMED = { files: 500, bytes: 500 * MB }

const DOCUMENTS = ['.doc', '.docx', '.xls', '.xlsx', '.txt', '.pdf', '.rar']

/** How the pictures that a browser draws begin; names and declared types may lie. */
const PICTURES: [extension: string, begins: RegExp][] = [
  ['.png', /^\x89PNG/],
  ['.jpg', /^\xff\xd8\xff/],
  ['.gif', /^GIF8/],
  ['.webp', /^RIFF.{4}WEBP/s],
]

const STORED_NAME = /^[0-9a-f-]{36}\.[a-z]+$/
const NAMES_IN_ADDRESSES = /(?<=\/)[0-9a-f-]{36}\.[a-z]+/g
/** A bank has no more questions with pictures in one request. */
const MOST_NAMED = 2000

/** The extension that a picture gets; none for anything else. */
export function pictureTypeOf(bytes: Buffer): string | undefined {
  const start = bytes.toString('latin1', 0, 12)
  return PICTURES.find(([, begins]) => begins.test(start))?.[0]
}

const pictureType = (bytes: Buffer) => pictureTypeOf(bytes) ?? refuse('TYPE_ERROR', '仅支持png、jpg、gif、webp格式')

function documentType(name: string): string {
  const extension = extname(name).toLowerCase()
  return DOCUMENTS.includes(extension) ? extension : refuse('TYPE_ERROR', '不支持的文件格式')
}

const humanSize = (size: number) =>
  size < MB ? `${(size / 1024).toFixed(1)}KB` : `${(size / MB).toFixed(1)}MB`

function makeRoom(folder: string) {
  const files = readdirSync(folder).map(name => join(folder, name)).map(path => ({ path, ...statSync(path) }))
  let room = MOST_UNCLAIMED.bytes
  files.sort((one, other) => other.mtimeMs - one.mtimeMs).forEach(({ path, size }, at) => {
    room -= size
    if (at >= MOST_UNCLAIMED.files || room < 0) rmSync(path)
  })
}

export type Uploads = ReturnType<typeof openUploads>

/** Gives a file to who sends it or names it, and says whether it has an owner now. */
type Claim = (name: string) => boolean

/** Keeps what people upload in a folder, under names of its own. */
export function openUploads(folder: string, claim: Claim = () => false) {
  const unclaimed = join(folder, UNCLAIMED)

  const pathOf = (name: string) => STORED_NAME.test(name)
    ? [folder, unclaimed].map(place => join(place, name)).find(path => existsSync(path))
    : undefined

  /** Gives the address of the file, which nobody can guess. */
  function keep(bytes: Buffer, extension: string, address: string, claimNew = claim) {
    const name = randomUUID() + extension
    mkdirSync(unclaimed, { recursive: true })
    const place = claimNew(name) ? folder : unclaimed
    writeFileSync(join(place, name), bytes)
    if (place === unclaimed) makeRoom(unclaimed)
    return `${address}/files/${name}`
  }

  return {
    keep,

    /** Three forms: a picture, a picture as Base64 text, and a document; the field of the file varies. */
    async store(form: string, fields: Fields, address: string): Promise<UploadedFile> {
      if (fields.appSecret !== settings.uploadSecret) refuse('SECRET_ERROR', '上传密钥错误')

      const file = Object.values(fields).find(field => field instanceof File)
      const bytes = form === 'image/base64/upload'
        ? Buffer.from(fields.base64Code ?? '', 'base64')
        : Buffer.from(await file?.arrayBuffer() ?? refuse('FILE_ERROR', '没有收到文件'))
      const isDocument = form === 'file/upload'
      if (bytes.length > LARGEST[isDocument ? 'document' : 'picture']) refuse('SIZE_ERROR', '文件大小超出上限')

      const originName = file?.name ?? ''
      const extension = isDocument ? documentType(originName) : pictureType(bytes)
      return { accessUrl: keep(bytes, extension, address), originName, humanSize: humanSize(bytes.length) }
    },

    /** The file behind the address that its upload was answered with. No other address is ever fetched. */
    read: (accessUrl: string) => readFileSync(pathOf(accessUrl.split('/').at(-1)!) ?? refuse('FILE_ERROR', '文件不存在，请重新上传')),

    /** Claims the files whose addresses stand anywhere in a request. */
    claimNamedIn(ask: unknown) {
      const names = new Set(JSON.stringify(ask).match(NAMES_IN_ADDRESSES))
      for (const name of [...names].slice(0, MOST_NAMED)) {
        const path = pathOf(name)
        if (path && claim(name)) renameSync(path, join(folder, name))
      }
    },

    remove: (name: string) => rmSync(join(folder, name), { force: true }),

    /** Pictures are shown, documents saved; neither is ever taken for a page. */
    send(c: Context, name: string) {
      const path = pathOf(name)
      if (!path) return c.notFound()

      c.header('content-disposition', DOCUMENTS.includes(extname(name)) ? 'attachment' : 'inline')
      c.header('x-content-type-options', 'nosniff')
      c.header('cache-control', 'private, max-age=31536000, immutable')
      return sendFile(c, path)
    },
  }
}
