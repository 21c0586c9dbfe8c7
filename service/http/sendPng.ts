import type { Context } from 'hono'

/** Sends a drawing in the form that a phone's album takes. */
export async function sendPng(c: Context, svg: string) {
  const { default: sharp } = await import('sharp')
  return c.body(new Uint8Array(await sharp(Buffer.from(svg)).png().toBuffer()), 200, { 'content-type': 'image/png' })
}
