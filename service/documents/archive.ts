import { Unzip, UnzipInflate } from 'fflate'

/** Limit for the unpacked texts of a document. */
const MOST_BYTES = 32 * 1024 * 1024

/** Number of bytes to unpack at a time. Unpacked, they are 16 MB at most. */
const STEP = 16 * 1024

/** Unpacks the XML files of an archive, by name. It counts the real bytes, since the sizes that the archive declares can be wrong. */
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
