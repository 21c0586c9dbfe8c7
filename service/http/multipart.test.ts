// @vitest-environment node
import { buffer } from 'node:stream/consumers'
import { expect, it } from 'vitest'
import { fromBase64, partsOf, textIn } from './multipart'

/** Yields the bytes in pieces of this size, as they may arrive from a network. */
async function* inPieces(bytes: Buffer, size: number) {
  for (let at = 0; at < bytes.length; at += size) yield bytes.subarray(at, at + size)
}

async function read(form: FormData, size: number) {
  const request = new Request('http://localhost', { method: 'POST', body: form })
  const contentType = request.headers.get('content-type')!
  const found = []
  for await (const { name, fileName, content } of partsOf(inPieces(Buffer.from(await request.arrayBuffer()), size), contentType)) {
    found.push([name, fileName, await textIn(content)])
  }
  return found
}

it.each([1, 7, 64, 100_000])('reads a form that arrives in pieces of %d bytes', async (size) => {
  const form = new FormData()
  form.set('module', '')
  form.set('file', new File(['\r\n--甲\r\n\r\n--'], '题库.txt'))
  form.set('content', '1\r\n2')
  expect(await read(form, size)).toEqual([['module', undefined, ''], ['file', '题库.txt', '\r\n--甲\r\n\r\n--'], ['content', undefined, '1\r\n2']])
})

const formOf = (texts: string[]) => texts.reduce((form, text, at) => (form.set(`${at}`, text), form), new FormData())

it.each([
  ['a text that is too long', formOf(['a'.repeat(100_001)])],
  ['too many fields', formOf(Array<string>(21).fill(''))],
])('refuses %s', async (_, form) => {
  await expect(read(form, 1000)).rejects.toMatchObject({ code: 'PARAM_ERROR' })
})

it.each(['/9j/4AAQ', '/9j/\r\n4AAQ\r\n', '/9j/4A=='])('decodes the Base64 text %j', async (text) => {
  expect(await buffer(fromBase64(inPieces(Buffer.from(text), 3)))).toEqual(Buffer.from(text, 'base64'))
})
