import { Unzip, UnzipInflate } from 'fflate'

/** The texts of a document are never larger, unpacked. */
const MOST_BYTES = 32 * 1024 * 1024

/** So much at a time swells to 16 MB at most. */
const STEP = 16 * 1024

/** The XML files of an archive by name. It counts what really comes out, since the sizes that an archive declares may lie. */
export function unpack(archive: Buffer): Record<string, Buffer> {
  const files = new Map<string, Uint8Array[]>()
  let size = 0

  const unzip = new Unzip((file) => {
    if (!/\.(xml|rels)$/.test(file.name)) return

    const chunks: Uint8Array[] = []
    files.set(file.name, chunks)
    file.ondata = (error, chunk) => {
      if (error) throw error
      size += chunk.length
      chunks.push(chunk)
    }
    file.start()
  })
  unzip.register(UnzipInflate)

  for (let at = 0; at < archive.length; at += STEP) {
    unzip.push(archive.subarray(at, at + STEP), at + STEP >= archive.length)
    if (size > MOST_BYTES) throw new RangeError('The archive unpacks to too much')
  }
  return Object.fromEntries([...files].map(([name, chunks]) => [name, Buffer.concat(chunks)]))
}
