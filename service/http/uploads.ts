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

/** Folder of the files that are still arriving. They are never deleted to make room. */
const ARRIVING = 'arriving'

/** Folder of the files that have no owner yet. Anybody can send them, so the oldest are deleted to make room for the newest. */
const UNCLAIMED = 'unclaimed'
const MOST_UNCLAIMED = { files: 500, bytes: 500 * MB }

const DOCUMENTS = ['.doc', '.docx', '.xls', '.xlsx', '.txt', '.pdf', '.rar']

/** First bytes of the picture types that browsers show. Names and declared types can be wrong. */
const PICTURES: [extension: string, begins: RegExp][] = [
  ['.png', /^\x89PNG/],
  ['.jpg', /^\xff\xd8\xff/],
  ['.gif', /^GIF8/],
  ['.webp', /^RIFF.{4}WEBP/s],
]

const STORED_NAME = /^[0-9a-f-]{36}\.[a-z]+$/
const NAMES_IN_ADDRESSES = /(?<=\/)[0-9a-f-]{36}\.[a-z]+/g
/** Limit for the files in one request. No bank has more questions with pictures. */
const MOST_NAMED = 2000

/** An uploaded file that does not have its final name yet. */
export interface SentFile {
  path: string
  originName: string
  size: number
  /** The extension for a picture. Undefined for all other files. */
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

/** Makes the sender the owner of the files. Returns the names of older files to delete for them, or null if the sender is not logged in. */
type Claim = (files: { name: string, size: number }[]) => string[] | null

/** Stores uploaded files in a folder, under new random names. */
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

  /** Stores a file and returns its address, which nobody can guess. */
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

  /** Writes a file to the disk while it arrives. Afterwards it lies among the unclaimed files until it is stored with `keep`. */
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

  /** The path of an uploaded file. Only the name in the address is used, so no other address is ever fetched. */
  const locate = (accessUrl: string) => pathOf(accessUrl.split('/').at(-1)!) ?? refuse('FILE_ERROR', '文件不存在，请重新上传')

  return {
    keep,
    locate,
    read: async (accessUrl: string) => readFile(locate(accessUrl)),

    /** Reads the texts and files of a form. A picture can also arrive as Base64 text. */
    async receiveForm(parts: ReturnType<typeof partsOf>): Promise<SentForm> {
      const [texts, files]: [SentForm['texts'], SentFile[]] = [{}, []]
      for await (const { name, fileName, content } of parts) {
        if (name === 'base64Code') files.push(await receive(fromBase64(content), ''))
        else if (fileName !== undefined) files.push(await receive(content, fileName))
        else texts[name] = await textIn(content)
      }
      return { texts, files }
    },

    /** Stores the picture or document of a form. The name of its field does not matter. */
    store(isDocument: boolean, { texts, files: [file] }: SentForm, address: string): UploadedFile {
      if (texts.appSecret !== settings.uploadSecret) refuse('SECRET_ERROR', '上传密钥错误')
      if (!file) refuse('FILE_ERROR', '没有收到文件')

      const { originName, size, pictureType } = file
      if (size > LARGEST[isDocument ? 'document' : 'picture']) refuse('SIZE_ERROR', '文件大小超出上限')

      const extension = isDocument ? documentType(originName) : pictureType ?? refuse('TYPE_ERROR', '仅支持png、jpg、gif、webp格式')
      return { accessUrl: keep(file, extension, address), originName, humanSize: humanSize(size) }
    },

    /** Claims all files whose addresses are found in a request. */
    claimNamedIn(ask: unknown) {
      const names = [...new Set(JSON.stringify(ask).match(NAMES_IN_ADDRESSES))].slice(0, MOST_NAMED)
      const files = names.flatMap((name) => {
        const file = statSync(join(unclaimed, name), { throwIfNoEntry: false })
        return file ? [{ name, size: file.size }] : []
      })
      if (files.length && isClaimed(files)) files.forEach(({ name }) => renameSync(join(unclaimed, name), join(folder, name)))
    },

    remove,

    /** Sends a file. Browsers show pictures and save documents, and never treat a file as a web page. */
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
