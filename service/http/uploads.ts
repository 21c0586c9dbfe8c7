import { randomUUID } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { extname, join } from 'node:path'
import type { Context } from 'hono'
import type { Fields } from '@/api/endpoint'
import type { UploadedFile } from '@/api/upload'
import { settings } from '../settings'
import { refuse } from './refusal'
import { sendFile } from './sendFile'

const MB = 1024 * 1024
const LARGEST = { picture: 15 * MB, document: 50 * MB }

/** With room for the other fields of a form; Base64 makes a picture a third longer. */
export const largestRequestTo = (path: string) => path.endsWith('/upload/file/upload') ? LARGEST.document + MB : LARGEST.picture + 7 * MB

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

export type Uploads = ReturnType<typeof openUploads>

/** Keeps what people upload in a folder, under names of its own. `claim` hears of each that is kept or named. */
export function openUploads(folder: string, claim: (name: string) => void = () => {}) {
  function pathOf(name: string) {
    const path = join(folder, name)
    return STORED_NAME.test(name) && existsSync(path) ? path : undefined
  }

  /** Gives the address of the file, which nobody can guess. */
  function keep(bytes: Buffer, extension: string, address: string) {
    const name = randomUUID() + extension
    mkdirSync(folder, { recursive: true })
    writeFileSync(join(folder, name), bytes)
    claim(name)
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
      for (const name of new Set(JSON.stringify(ask).match(NAMES_IN_ADDRESSES))) {
        if (pathOf(name)) claim(name)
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
