/*
 * Packs a PNG file again without changing its pixels. Only the header, the pixel data and the end
 * mark are written back, so the input must not need other chunks, such as a palette.
 */
import { promisify } from 'node:util'
import { crc32, deflate, inflate } from 'node:zlib'

const LENGTH_AND_NAME = 8
const CHECKSUM = 4

function* chunksOf(png: Buffer) {
  for (let at = 8; at < png.length;) {
    const start = at + LENGTH_AND_NAME
    // The stored length counts the data alone: a header at 8 with 13 bytes has its data from 16 to
    // 29, and the next chunk starts at 33.
    const end = start + png.readUInt32BE(at)
    yield { name: png.toString('latin1', at + 4, start), data: png.subarray(start, end) }
    at = end + CHECKSUM
  }
}

function toChunk(name: string, data: Buffer) {
  const chunk = Buffer.alloc(LENGTH_AND_NAME + data.length + CHECKSUM)
  chunk.writeUInt32BE(data.length)
  chunk.write(name, 4, 'latin1')
  data.copy(chunk, LENGTH_AND_NAME)
  // The checksum covers the name and the data, but not the length.
  chunk.writeUInt32BE(crc32(chunk.subarray(4, -CHECKSUM)), chunk.length - CHECKSUM)
  return chunk
}

/** The renderer packs its pixels in a hurry. Packed with care they take half the room. */
export async function packPng(png: Buffer) {
  const chunks = [...chunksOf(png)]
  // Several IDAT chunks are pieces of one compressed stream, so they must be joined before
  // unpacking.
  const pixels = await promisify(inflate)(Buffer.concat(chunks.filter(({ name }) => name === 'IDAT').map(({ data }) => data)))
  return Buffer.concat([
    png.subarray(0, 8),
    toChunk('IHDR', chunks[0].data),
    toChunk('IDAT', await promisify(deflate)(pixels, { level: 9 })),
    toChunk('IEND', Buffer.alloc(0)),
  ])
}
