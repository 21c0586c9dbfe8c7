import { renderAsync } from '@resvg/resvg-js'
import { encodeGif } from './gif.ts'
import { packPng } from './png.ts'
import type { Picture } from './shapes.ts'

/** The picture as SVG, one text a frame. */
export const toSvg = ({ width, height, frames = 1, draw }: Picture) => Array.from({ length: frames }, (_, frame) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${draw(frame / frames)}</svg>`)

const FRAME = 8 // hundredths of a second

/** A PNG file, or a GIF file when there are several frames. */
export async function toFile(frames: string[]): Promise<Uint8Array> {
  const starts = frames.flatMap((svg, at) => svg === frames[at - 1] ? [] : [at])
  const images = await Promise.all(starts.map(at => renderAsync(frames[at], { font: { loadSystemFonts: false } })))
  if (frames.length === 1) return packPng(images[0].asPng())

  return encodeGif(images.map(({ width, height, pixels }, at) =>
    ({ width, height, pixels, delay: FRAME * ((starts[at + 1] ?? frames.length) - starts[at]) })))
}
