import type { Context } from 'hono'

/** Sends an SVG drawing as a PNG, which phones can save to their album. */
export async function sendPng(c: Context, svg: string) {
  const { default: sharp } = await import('sharp')
  return c.body(new Uint8Array(await sharp(Buffer.from(svg)).png().toBuffer()), 200, { 'content-type': 'image/png' })
}
