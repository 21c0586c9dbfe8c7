import sharp from 'sharp'
import type { Picture } from './shapes.ts'

/** Returns the SVG text of each frame. */
export const toSvg = ({ width, height, frames = 1, draw }: Picture) => Array.from({ length: frames }, (_, frame) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${draw(frame / frames)}</svg>`)

/** Returns a picture as a PNG file with the given width. */
export const toWidth = (picture: Picture, width: number) =>
  sharp(Buffer.from(toSvg(picture)[0]), { density: 72 * width / picture.width }).png({ compressionLevel: 9 }).toBuffer()

/** How long a frame of an animation is shown, in ms. */
const FRAME = 80

/** GIF has no half-transparent pixels, so they are mixed with white. Pixels that are nearly transparent become transparent. */
async function withHardEdges(svg: Buffer) {
  const { data, info } = await sharp(svg).raw().toBuffer({ resolveWithObject: true })
  for (let at = 0; at < data.length; at += 4) {
    const alpha = data[at + 3]
    for (let colour = at; colour < at + 3; colour++) data[colour] = 255 - (255 - data[colour]) * alpha / 255
    data[at + 3] = alpha < 16 ? 0 : 255
  }
  return sharp(data, { raw: info }).png().toBuffer()
}

/** Returns a PNG file for one frame, or a GIF file with an endless animation for several. */
export async function toFile(frames: string[]): Promise<Uint8Array> {
  const drawings = frames.map(svg => Buffer.from(svg))
  if (drawings.length === 1) return sharp(drawings[0]).png({ compressionLevel: 9 }).toBuffer()

  return sharp(await Promise.all(drawings.map(withHardEdges)), { join: { animated: true } })
    .gif({ delay: frames.map(() => FRAME), loop: 0, dither: 0, effort: 1 })
    .toBuffer()
}
