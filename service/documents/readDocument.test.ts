/*
 * Builds small files in memory, many from bare XML, and checks what the readers make of them.
 * `readDocument` starts a separate process for a file, so its tests also cover standard input, the
 * JSON output and the null for a failure. Only the test of looks calls `contentOf` directly. The
 * XML builders insert their texts unescaped, so a test can pass tags or entities as text.
 */
import { deflateRawSync } from 'node:zlib'
import { strFromU8, strToU8, unzipSync, zipSync } from 'fflate'
import { expect, it } from 'vitest'
import { contentOf } from './contentOf'
import { readDocument } from './readDocument'
import { wordDocument, workbook } from './writeDocument'

const archive = (files: Record<string, string>) =>
  Buffer.from(zipSync(Object.fromEntries(Object.entries(files).map(([name, text]) => [name, strToU8(text)]))))

// The first two bytes choose UTF-16. GBK has no mark: its bytes are invalid UTF-8, so the strict
// decoder throws and `decode` tries gb18030.
it.each([
  ['UTF-8', Buffer.from('\uFEFF1.答案')],
  ['UTF-16', Buffer.from('\uFEFF1.答案', 'utf16le')],
  ['UTF-16, high byte first', Buffer.from('\uFEFF1.答案', 'utf16le').swap16()],
  ['GBK', Buffer.from('312eb4f0b0b8', 'hex')],
])('reads a text in %s', async (_, bytes) => {
  expect(await readDocument(bytes)).toEqual({ text: '1.答案' })
})

const level = (format: string, text: string) => `<w:lvl><w:start w:val="1"/><w:numFmt w:val="${format}"/><w:lvlText w:val="${text}"/></w:lvl>`
const list = (id: number, pattern: number, more = '') => `<w:num w:numId="${id}"><w:abstractNumId w:val="${pattern}"/>${more}</w:num>`
/**
 * `depth` counts from 0, but the placeholders in a label count from 1: `%2` shows the number at
 * depth 1.
 */
const place = (id: number, depth = 0) => `<w:numPr><w:ilvl w:val="${depth}"/><w:numId w:val="${id}"/></w:numPr>`
const paragraph = (look: string, text: string) => `<w:p><w:pPr>${look}</w:pPr><w:r><w:t>${text}</w:t></w:r></w:p>`

// A new number drops the deeper ones: after 甲, a and b the counts are [1, 2], 乙 makes them [2], so
// c is "A" again. 乙 gets its list only from its style. Lists 2 and 3 share a pattern, so e would
// be "B", but the override of list 3 restarts it at "A", once only: f goes on with "B". "2.1" ends
// with a digit and therefore gets a space.
it('writes the numbers and letters that Word adds to lists', async () => {
  const content = await readDocument(archive({
    'word/numbering.xml': `<w:numbering>
      <w:abstractNum w:abstractNumId="0">${level('decimal', '%1.')}${level('upperLetter', '%2、')}${level('decimal', '%1.%3')}</w:abstractNum>
      <w:abstractNum w:abstractNumId="1">${level('upperLetter', '%1.')}</w:abstractNum>
      ${list(1, 0)}${list(2, 1)}${list(3, 1, '<w:lvlOverride w:ilvl="0"><w:startOverride w:val="1"/></w:lvlOverride>')}
    </w:numbering>`,
    'word/styles.xml': `<w:styles><w:style w:styleId="Question"><w:pPr>${place(1)}</w:pPr></w:style></w:styles>`,
    'word/document.xml': [
      paragraph(place(1), '甲'), paragraph(place(1, 1), 'a'), paragraph(place(1, 1), 'b</w:t><w:br/><w:t>答案:A'),
      paragraph('<w:pStyle w:val="Question"/>', '乙'), paragraph(place(1, 1), 'c'),
      paragraph(place(1, 2), '丙'), paragraph(place(2), 'd'), paragraph(place(3), 'e'), paragraph(place(3), 'f &lt; g'),
    ].join(''),
  }))
  expect(content?.text).toBe('1.甲\nA、a\nB、b\n答案:A\n2.乙\nA、c\n2.1 丙\nA.d\nA.e\nB.f < g\n')
})

// Pattern 0 has no levels and leads to pattern 1 through the style link "List", and 甲 finds its
// list two styles up, from "First" to "Question". In the last row, "%0%." is cut from the label
// before the numbers are filled in, which leaves "%1．".
it.each([
  ['are neither digits nor letters', level('taiwaneseCountingThousand', '%1、') + level('decimalEnclosedCircle', '%2') + level('upperRoman', '%3.'), '', '一、甲\n①乙\nⅠ.丙\n'],
  ['a list changes for itself', level('decimal', '%1.') + level('decimal', '%2.') + level('decimal', '%3.'), `<w:lvlOverride w:ilvl="1">${level('upperLetter', '%2.')}</w:lvlOverride>`, '1.甲\nA.乙\n1.丙\n'],
  ['name a level 0', level('decimal', '%0%.%1．') + level('upperLetter', '%2.') + level('decimal', '%3.'), '', '1．甲\nA.乙\n1.丙\n'],
])('writes labels of lists that %s', async (_, levels, changes, text) => {
  const content = await readDocument(archive({
    'word/numbering.xml': `<w:abstractNum w:abstractNumId="0"><w:numStyleLink w:val="List"/></w:abstractNum>
      <w:abstractNum w:abstractNumId="1"><w:styleLink w:val="List"/>${levels}</w:abstractNum>${list(1, 0, changes)}`,
    'word/styles.xml': `<w:style w:styleId="Question"><w:pPr>${place(1)}</w:pPr></w:style><w:style w:styleId="First"><w:basedOn w:val="Question"/></w:style>`,
    'word/document.xml': paragraph('<w:pStyle w:val="First"/>', '甲') + paragraph(place(1, 1), '乙') + paragraph(place(1, 2), '丙'),
  }))
  expect(content?.text).toBe(text)
})

const run = (text: string, look = '') => `<w:r><w:rPr>${look}</w:rPr><w:t>${text}</w:t></w:r>`
const placed = (text: string, place: string) => run(text, `<w:vertAlign w:val="${place}"/>`)
const math = (text: string) => `<m:r><m:t>${text}</m:t></m:r>`
const power = (base: string, exponent: string) => `<m:sSup><m:e>${base}</m:e><m:sup>${exponent}</m:sup></m:sSup>`
const fraction = (top: string, bottom: string) => `<m:f><m:num>${math(top)}</m:num><m:den>${math(bottom)}</m:den></m:f>`
const root = (degree: string, text: string) => `<m:rad><m:deg>${degree}</m:deg><m:e>${math(text)}</m:e></m:rad>`
const sign = (font: string, code: string) => `<w:r><w:sym w:font="${font}" w:char="${code}"/></w:r>`
/**
 * Anchored drawings and `w:pict` float beside the text, while `wp:inline` stays in the line.
 */
const box = (text: string, place = 'wp:anchor') => `<w:r><${place}><w:txbxContent><w:p>${run(text)}</w:p></w:txbxContent></${place}></w:r>`

// In "2^(x-1)" the x has no raised character here, so the whole exponent stays in brackets. The
// second 1/2 follows a digit and gets a space, or it would read as 11/2. 松树 comes before the first
// text and stands above the line; the later floating boxes stand below. "√", "A.1" and "BAAB" are
// kept as a tick, an answer and a text of over three characters, unlike the labels in the next row
// but one.
it.each([
  ['raised and lowered digits', run('10') + placed('-9', 'superscript') + run('CO') + placed('2', 'subscript') + run('2') + placed('n', 'superscript'), '10⁻⁹CO₂2ⁿ'],
  ['whole exponents', run('2') + placed('n－1', 'superscript') + run('2') + placed('x-1', 'superscript'), '2ⁿ⁻¹2^(x-1)'],
  ['fractions', fraction('1', '2') + math('+1') + fraction('1', '2') + math('=') + fraction('x+1', '2a'), '1/2+1 1/2=(x+1)/(2a)'],
  ['roots and powers', root('', '3') + root(math('3'), 'x+1') + power(math('x'), math('2')) + power(math('2'), fraction('1', '2')), '√3³√(x+1)x²2^(1/2)'],
  ['sums and brackets', `<m:nary><m:naryPr><m:chr m:val="∑"/></m:naryPr><m:sub>${math('i=1')}</m:sub><m:sup>${math('n')}</m:sup><m:e><m:d><m:e>${math('i')}</m:e></m:d></m:e></m:nary>`, '∑ᵢ₌₁ⁿ(i)'],
  ['ticks and crosses of symbol fonts', sign('Wingdings', 'F0FC') + sign('Wingdings 2', 'F04F'), '√×'],
  ['signs of symbol fonts that are saved as text', run('\uF0FC', '<w:rFonts w:hAnsi="Wingdings"/>') + sign('Symbol', 'F0B3') + run('A·√'), '√≥A·√'],
  ['text boxes above or below their paragraph, unless they are part of its text', `<w:p>${box('松树')}${run('甲')}${box('√')}${box('A.1')}${box('BAAB', 'w:pict')}${run('乙')}${box('丙', 'wp:inline')}</w:p>`, '松树\n甲乙丙\n\n√\nA.1\nBAAB\n'],
  ['no labels of drawings in text boxes', `<w:p>${run('甲')}${box('A')}${box('图1')}${box('北')}</w:p>`, '甲\n'],
  ['hidden text', run('答案：A', '<w:vanish/>'), '答案：A'],
])('writes %s', async (_, content, text) => {
  // The match is greedy, so one `m:oMath` holds the whole formula. Its parts stay siblings, which
  // the space between a number and a fraction depends on.
  const formula = content.replace(/<m:.*>/s, '<m:oMath>$&</m:oMath>')
  expect((await readDocument(archive({ 'word/document.xml': formula })))?.text).toBe(text)
})

it('tells how texts look: by themselves, by their styles and by their paragraph', async () => {
  const style = (id: string, base: string, look: string) => `<w:style w:styleId="${id}"><w:basedOn w:val="${base}"/><w:rPr>${look}</w:rPr></w:style>`
  const paragraph = (properties: string, ...runs: string[]) => `<w:p><w:pPr>${properties}</w:pPr>${runs.join('')}</w:p>`
  // The nearest setting wins: run, run style, paragraph, paragraph style. So 戊 switches off the
  // bold and red of "Best", and the light grey of 庚 (245, not below 230) hides the yellow of its
  // paragraph. 丙 gets bold from "Best" and red from its base "Right". The color of 乙 has three
  // equal parts and so no hue.
  const files = archive({
    'word/styles.xml': `<w:styles>${style('Right', '', '<w:color w:val="C00000"/>')}${style('Best', 'Right', '<w:b/>')}</w:styles>`,
    'word/document.xml': [
      paragraph('', run('甲', '<w:b/><w:u w:val="single"/>'), run('乙', '<w:color w:val="333333"/><w:b w:val="0"/>'), run('丙', '<w:rStyle w:val="Best"/>')),
      paragraph('<w:pStyle w:val="Best"/>', run('丁'), run('戊', '<w:b w:val="0"/><w:color w:val="auto"/>')),
      paragraph('<w:shd w:fill="FFFF00"/>', run('己'), run('庚', '<w:shd w:fill="F5F5F5"/>'), run('辛', '<w:highlight w:val="green"/>')),
    ].join(''),
  })
  // `serveReading` passes only the bytes to its reader, so a `mark` function has to be given to
  // `contentOf` in this process.
  const { text } = await contentOf(files, (words, looks) => `${words}(${looks.join()})`)
  expect(text).toBe('甲(bold,underlined)乙()丙(bold,red)\n丁(bold,red)戊()\n己(highlighted)庚()辛(highlighted)\n')
})

it('leaves out what was deleted while Word recorded the changes, with its number', async () => {
  // `end` goes into the properties of the paragraph mark, where Word records that the paragraph
  // itself was deleted or inserted. The second paragraph has no text left and a deleted mark, so
  // it gives no line and takes no number: 丁 is 2, not 3.
  const paragraph = (content: string, end = '') => `<w:p><w:pPr><w:numPr><w:numId w:val="1"/></w:numPr><w:rPr>${end}</w:rPr></w:pPr>${content}</w:p>`
  const content = await readDocument(archive({
    'word/numbering.xml': '<w:abstractNum w:abstractNumId="0"><w:lvl><w:lvlText w:val="%1."/></w:lvl></w:abstractNum><w:num w:numId="1"><w:abstractNumId w:val="0"/></w:num>',
    'word/document.xml': [
      paragraph(`${run('甲')}<w:del><w:r><w:delText>乙</w:delText><w:br/></w:r></w:del>`),
      paragraph('<w:del><w:r><w:delText>丙</w:delText></w:r></w:del>', '<w:del/>'),
      paragraph(`<w:ins>${run('丁')}</w:ins>`, '<w:ins/>'),
    ].join(''),
  }))
  expect(content?.text).toBe('1.甲\n2.丁\n')
})

it('keeps the columns of a table, unless a cell has several lines', async () => {
  const cell = (...lines: string[]) => `<w:tc>${lines.map(line => `<w:p><w:t>${line}</w:t></w:p>`).join('')}</w:tc>`
  const row = (...cells: string[]) => `<w:tr>${cells.join('')}</w:tr>`
  // The first cell of the second row has two lines, so this row keeps its line breaks instead of
  // joining its cells with tabs.
  const content = await readDocument(archive({
    'word/document.xml': `<w:tbl>${row(cell('题号'), cell('1'), cell('2'))}${row(cell('甲', '乙'), cell('丙'))}</w:tbl>`,
  }))
  expect(content?.text).toBe('题号\t1\t2\n甲\n乙\n丙\n')
})

/** A document of 40 MB whose archive declares one byte. */
function swollenDocument() {
  // The name must end in ".xml", since `unpack` skips other files without counting their bytes.
  const name = Buffer.from('word/document.xml')
  const packed = deflateRawSync(Buffer.alloc(40 * 1024 * 1024, ' '), { level: 1 })
  // The 30 bytes of a local ZIP header: signature, version, flags and method 8 (deflate), then
  // zeros. The packed size goes to offset 18, the unpacked size to 22 and the length of the name
  // to 26.
  const head = Buffer.from('504b0304140000000800'.padEnd(60, '0'), 'hex')
  head.writeUInt32LE(packed.length, 18)
  head.writeUInt32LE(1, 22)
  head.writeUInt16LE(name.length, 26)
  return Buffer.concat([head, name, packed])
}

// The zero bytes of the picture rule it out as text. The archive without `word/document.xml` is
// tried as a workbook. The huge one passes the limit of 32 MB while it is unpacked, and the nested
// tags exhaust the call stack, since `textOf` calls itself for each level. The files are built by
// functions, so that each exists only when its test runs.
it.each([
  ['a picture', () => Buffer.from('89504e470d0a1a0a0000000d', 'hex')],
  ['half a document', () => wordDocument(['1.题', '答案:对']).subarray(0, 600)],
  ['an archive of something else', () => archive({ 'notes.xml': '<a/>' })],
  ['a document that unpacks to a huge size', swollenDocument],
  ['a document with 400,000 nested tags', () => archive({ 'word/document.xml': '<w:p>'.repeat(400_000) })],
])('refuses %s', async (_, bytes) => {
  expect(await readDocument(bytes())).toBeNull()
})

it('reads the dates and exponents in a workbook as Excel shows them in China', async () => {
  // A cell's `s` is a position in this list: A1 uses format 14, B1 31 and C1 58.
  const styles = [14, 31, 58].map(id => `<xf numFmtId="${id}"/>`).join('')
  const dates = ['A1', 'B1', 'C1'].map((place, at) => `<c r="${place}" s="${at}"><v>45448</v></c>`).join('')
  // Only the middle run is raised. Its `sz` stands between the mark and the text, which the
  // pattern for shifted texts has to allow, and the 2 of "m2" stays as it is.
  const power = '<c r="D1" t="inlineStr"><is><r><t>10</t></r><r><rPr><vertAlign val="superscript"/><sz val="11"/></rPr><t>-6</t></r><r><t>m2</t></r></is></c>'
  const bytes = Buffer.from(zipSync({
    ...unzipSync(await workbook('试题', [[]])),
    'xl/styles.xml': strToU8(`<styleSheet><fonts/><cellXfs>${styles}</cellXfs></styleSheet>`),
    'xl/worksheets/sheet1.xml': strToU8(`<worksheet><sheetData><row r="1">${dates}${power}</row></sheetData></worksheet>`),
  }))
  expect(await readDocument(bytes)).toMatchObject({ sheets: [[['2024/6/5', '2024年6月5日', '6月5日', '10⁻⁶m2']]] })
})

it('reads the dates in an old workbook as Excel shows them in China', async () => {
  const { write } = await import('@e965/xlsx')
  // An xls file has no XML to which date formats could be added, so here the `dateNF` option of
  // the library makes the date.
  const sheet = { '!ref': 'A1', 'A1': { t: 'n' as const, v: 45448, z: 'm/d/yy' } }
  const bytes = write({ SheetNames: ['试题'], Sheets: { 试题: sheet } }, { type: 'buffer', bookType: 'xls' })
  expect(await readDocument(bytes)).toMatchObject({ sheets: [[['2024/6/5']]] })
})

it('stops reading a small workbook whose link covers every possible cell, and reads the next file', async () => {
  const files = unzipSync(await workbook('试题', [['题目']]))
  // The range has 16,384 columns and 1,048,576 rows, about 17 billion cells. `$&` puts the closing
  // tag back in front of the link.
  const sheet = strFromU8(files['xl/worksheets/sheet1.xml']).replace('</sheetData>', '$&<hyperlink ref="A1:XFD1048576" location="A1"/>')
  const endless = Buffer.from(zipSync({ ...files, 'xl/worksheets/sheet1.xml': strToU8(sheet) }))
  // The limit of 2 seconds of processor time replaces the usual 15. The first process is killed
  // and gives null, without harm to the other reading.
  expect(await Promise.all([readDocument(endless, '', 2), readDocument(wordDocument(['甲']))])).toMatchObject([null, { text: '甲\n' }])
})
