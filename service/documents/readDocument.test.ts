import { deflateRawSync } from 'node:zlib'
import { strFromU8, strToU8, unzipSync, zipSync } from 'fflate'
import { expect, it } from 'vitest'
import { readDocument } from './readDocument'
import { wordDocument, workbook } from './writeDocument'

const archive = (files: Record<string, string>) =>
  Buffer.from(zipSync(Object.fromEntries(Object.entries(files).map(([name, text]) => [name, strToU8(text)]))))

it.each([
  ['UTF-8', Buffer.from('\uFEFF1.答案')],
  ['UTF-16', Buffer.from('\uFEFF1.答案', 'utf16le')],
  ['UTF-16, high byte first', Buffer.from('\uFEFF1.答案', 'utf16le').swap16()],
  ['GBK', Buffer.from('312eb4f0b0b8', 'hex')],
])('reads a text in %s', async (_, bytes) => {
  expect(await readDocument(bytes)).toEqual({ text: '1.答案' })
})

it('writes the numbers and letters that Word adds to lists', async () => {
  const level = (format: string, text: string) => `<w:lvl><w:start w:val="1"/><w:numFmt w:val="${format}"/><w:lvlText w:val="${text}"/></w:lvl>`
  const list = (id: number, pattern: number, more = '') => `<w:num w:numId="${id}"><w:abstractNumId w:val="${pattern}"/>${more}</w:num>`
  const place = (id: number, depth = 0) => `<w:numPr><w:ilvl w:val="${depth}"/><w:numId w:val="${id}"/></w:numPr>`
  const paragraph = (look: string, text: string) => `<w:p><w:pPr>${look}</w:pPr><w:r><w:t>${text}</w:t></w:r></w:p>`

  const content = await readDocument(archive({
    'word/numbering.xml': `<w:numbering>
      <w:abstractNum w:abstractNumId="0">${level('decimal', '%1.')}${level('upperLetter', '%2、')}</w:abstractNum>
      <w:abstractNum w:abstractNumId="1">${level('upperLetter', '%1.')}</w:abstractNum>
      ${list(1, 0)}${list(2, 1)}${list(3, 1, '<w:lvlOverride w:ilvl="0"><w:startOverride w:val="1"/></w:lvlOverride>')}
    </w:numbering>`,
    'word/styles.xml': `<w:styles><w:style w:styleId="Question"><w:pPr>${place(1)}</w:pPr></w:style></w:styles>`,
    'word/document.xml': [
      paragraph(place(1), '甲'), paragraph(place(1, 1), 'a'), paragraph(place(1, 1), 'b</w:t><w:br/><w:t>答案:A'),
      paragraph('<w:pStyle w:val="Question"/>', '乙'), paragraph(place(1, 1), 'c'),
      paragraph(place(2), 'd'), paragraph(place(3), 'e'), paragraph(place(3), 'f &lt; g'),
    ].join(''),
  }))
  expect(content?.text).toBe('1.甲\nA、a\nB、b\n答案:A\n2.乙\nA、c\nA.d\nA.e\nB.f < g\n')
})

it('writes raised and lowered digits with their own characters', async () => {
  const run = (text: string, place = 'baseline') => `<w:r><w:rPr><w:vertAlign w:val="${place}"/></w:rPr><w:t>${text}</w:t></w:r>`
  const content = await readDocument(archive({ 'word/document.xml': run('10') + run('-9', 'superscript') + run('CO') + run('2', 'subscript') }))
  expect(content?.text).toBe('10⁻⁹CO₂')
})

it('keeps the columns of a table, unless a cell has several lines', async () => {
  const cell = (...lines: string[]) => `<w:tc>${lines.map(line => `<w:p><w:t>${line}</w:t></w:p>`).join('')}</w:tc>`
  const row = (...cells: string[]) => `<w:tr>${cells.join('')}</w:tr>`
  const content = await readDocument(archive({
    'word/document.xml': `<w:tbl>${row(cell('题号'), cell('1'), cell('2'))}${row(cell('甲', '乙'), cell('丙'))}</w:tbl>`,
  }))
  expect(content?.text).toBe('题号\t1\t2\n甲\n乙\n丙\n')
})

/** A document of 40 MB whose archive declares one byte. */
function swollenDocument() {
  const name = Buffer.from('word/document.xml')
  const packed = deflateRawSync(Buffer.alloc(40 * 1024 * 1024, ' '), { level: 1 })
  const head = Buffer.from('504b0304140000000800'.padEnd(60, '0'), 'hex')
  head.writeUInt32LE(packed.length, 18)
  head.writeUInt32LE(1, 22)
  head.writeUInt16LE(name.length, 26)
  return Buffer.concat([head, name, packed])
}

it.each([
  ['a picture', () => Buffer.from('89504e470d0a1a0a0000000d', 'hex')],
  ['half a document', () => wordDocument(['1.题', '答案:对']).subarray(0, 600)],
  ['an archive of something else', () => archive({ 'notes.xml': '<a/>' })],
  ['a document that unpacks to a huge size', swollenDocument],
  ['a document with 400,000 nested tags', () => archive({ 'word/document.xml': '<w:p>'.repeat(400_000) })],
])('refuses %s', async (_, bytes) => {
  expect(await readDocument(bytes())).toBeNull()
})

it('stops reading a small workbook whose link covers every possible cell, and reads the next file', async () => {
  const files = unzipSync(await workbook('试题', [['题目']]))
  const sheet = strFromU8(files['xl/worksheets/sheet1.xml']).replace('</sheetData>', '$&<hyperlink ref="A1:XFD1048576" location="A1"/>')
  const endless = Buffer.from(zipSync({ ...files, 'xl/worksheets/sheet1.xml': strToU8(sheet) }))
  expect(await Promise.all([readDocument(endless, '', 2), readDocument(wordDocument(['甲']))])).toMatchObject([null, { text: '甲\n' }])
})
