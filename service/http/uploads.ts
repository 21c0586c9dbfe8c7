import { randomUUID } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { open, readFile, writeFile } from 'node:fs/promises'
import { extname, join } from 'node:path'
import type { Context } from 'hono'
import type { UploadedFile } from '@/api/upload'
import { settings } from '../settings'
import type { partsOf } from './multipart'
import { fromBase64, textIn } from './multipart'
import { refuse } from './refusal'
import { sendFile } from './sendFile'

const MB = 1024 * 1024
export const LARGEST = { picture: 15 * MB, document: 50 * MB }

/** What is still arriving makes room for nothing. */
const ARRIVING = 'arriving'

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

/** A file that somebody has sent, and nothing refers to yet. */
export interface SentFile {
  path: string
  originName: string
  size: number
  /** The extension that a picture gets; none for anything else. */
  pictureType?: string
}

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

interface SentForm {
  texts: Partial<Record<string, string>>
  files: SentFile[]
}

export type Uploads = ReturnType<typeof openUploads>

/** Gives files to who sends or names them, and answers those that make room for them; null if they have no owner still. */
type Claim = (files: { name: string, size: number }[]) => string[] | null

/** Keeps what people upload in a folder, under names of its own. */
export function openUploads(folder: string, claim: Claim = () => null) {
  const [arriving, unclaimed] = [ARRIVING, UNCLAIMED].map(name => join(folder, name))

  const pathOf = (name: string) => STORED_NAME.test(name)
    ? [folder, unclaimed].map(place => join(place, name)).find(path => existsSync(path))
    : undefined

  const remove = (name: string) => rmSync(join(folder, name), { force: true })

  function isClaimed(files: Parameters<Claim>[0], claimThem = claim) {
    const surplus = claimThem(files)
    surplus?.forEach(remove)
    return !!surplus
  }

  /** Gives the address of the file, which nobody can guess. */
  function keep(file: SentFile | Buffer, extension: string, address: string, claimNew?: Claim) {
    const name = randomUUID() + extension
    mkdirSync(unclaimed, { recursive: true })
    const size = 'path' in file ? file.size : file.length
    const path = join(isClaimed([{ name, size }], claimNew) ? folder : unclaimed, name)
    if ('path' in file) {
      renameSync(file.path, path)
    } else {
      writeFileSync(path, file)
      makeRoom(unclaimed)
    }
    return `${address}/files/${name}`
  }

  /** Once it has ended it lies among the unclaimed ones until it is kept, and stays there if it never is. */
  async function receive(content: AsyncIterable<Buffer>, originName: string): Promise<SentFile> {
    const name = randomUUID()
    const path = join(unclaimed, name)
    for (const place of [arriving, unclaimed]) mkdirSync(place, { recursive: true })
    await writeFile(join(arriving, name), content).finally(() => {
      renameSync(join(arriving, name), path)
      makeRoom(unclaimed)
    })
    const file = await open(path)
    const [{ size }, { buffer }] = await Promise.all([file.stat(), file.read({ buffer: Buffer.alloc(12) })]).finally(() => file.close())
    return { path, originName, size, pictureType: PICTURES.find(([, begins]) => begins.test(buffer.toString('latin1')))?.[0] }
  }

  /** The file behind the address that its upload was answered with. No other address is ever fetched. */
  const locate = (accessUrl: string) => pathOf(accessUrl.split('/').at(-1)!) ?? refuse('FILE_ERROR', '文件不存在，请重新上传')

  return {
    keep,
    locate,
    read: async (accessUrl: string) => readFile(locate(accessUrl)),

    /** The texts and files of a form. A picture may come as Base64 text. */
    async receiveForm(parts: ReturnType<typeof partsOf>): Promise<SentForm> {
      const [texts, files]: [SentForm['texts'], SentFile[]] = [{}, []]
      for await (const { name, fileName, content } of parts) {
        if (name === 'base64Code') files.push(await receive(fromBase64(content), ''))
        else if (fileName !== undefined) files.push(await receive(content, fileName))
        else texts[name] = await textIn(content)
      }
      return { texts, files }
    },

    /** Of a picture or a document; the field of the file varies. */
    store(isDocument: boolean, { texts, files: [file] }: SentForm, address: string): UploadedFile {
      if (texts.appSecret !== settings.uploadSecret) refuse('SECRET_ERROR', '上传密钥错误')
      if (!file) refuse('FILE_ERROR', '没有收到文件')

      const { originName, size, pictureType } = file
      if (size > LARGEST[isDocument ? 'document' : 'picture']) refuse('SIZE_ERROR', '文件大小超出上限')

      const extension = isDocument ? documentType(originName) : pictureType ?? refuse('TYPE_ERROR', '仅支持png、jpg、gif、webp格式')
      return { accessUrl: keep(file, extension, address), originName, humanSize: humanSize(size) }
    },

    /** Claims the files whose addresses stand anywhere in a request. */
    claimNamedIn(ask: unknown) {
      const names = [...new Set(JSON.stringify(ask).match(NAMES_IN_ADDRESSES))].slice(0, MOST_NAMED)
      const files = names.flatMap((name) => {
        const file = statSync(join(unclaimed, name), { throwIfNoEntry: false })
        return file ? [{ name, size: file.size }] : []
      })
      if (files.length && isClaimed(files)) files.forEach(({ name }) => renameSync(join(unclaimed, name), join(folder, name)))
    },

    remove,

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
