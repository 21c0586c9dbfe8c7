/** Writes simple documents that Word and Excel can open. */
import { strToU8, zipSync } from 'fflate'

const SCHEMAS = 'http://schemas.openxmlformats.org'

/**
 * Writes the three marks that could break markup as decimal references, so `a<b` becomes
 * `a&#60;b`. Quotes stay as they are, so the result fits the text between tags but not the value
 * of an attribute.
 */
const escaped = (text: string) => text.replace(/[&<>]/g, mark => `&#${mark.charCodeAt(0)};`)
const xml = (content: string) => strToU8(`<?xml version="1.0" encoding="UTF-8" standalone="yes"?>${content}`)

/**
 * Gives each line a paragraph of its own; without lines the body is empty. `xml:space` keeps the
 * spaces at the ends of a line, which Word would otherwise drop. The part name `word/document.xml`
 * stands in three places below, which must agree.
 */
export function wordDocument(lines: string[]): Buffer {
  const paragraphs = lines.map(line => `<w:p><w:r><w:t xml:space="preserve">${escaped(line)}</w:t></w:r></w:p>`)
  return Buffer.from(zipSync({
    '[Content_Types].xml': xml(`<Types xmlns="${SCHEMAS}/package/2006/content-types">
      <Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/>
      <Override PartName="/word/document.xml" ContentType="application/vnd.openxmlformats-officedocument.wordprocessingml.document.main+xml"/>
    </Types>`),
    '_rels/.rels': xml(`<Relationships xmlns="${SCHEMAS}/package/2006/relationships">
      <Relationship Id="main" Type="${SCHEMAS}/officeDocument/2006/relationships/officeDocument" Target="word/document.xml"/>
    </Relationships>`),
    'word/document.xml': xml(`<w:document xmlns:w="${SCHEMAS}/wordprocessingml/2006/main"><w:body>${paragraphs.join('')}</w:body></w:document>`),
  }))
}

export async function workbook(sheetName: string, rows: string[][]): Promise<Buffer> {
  // Loaded at the first call, so a service that writes no workbook never loads the library.
  const { utils, write } = await import('@e965/xlsx')
  return write(utils.book_new(utils.aoa_to_sheet(rows), sheetName), { type: 'buffer', compression: true })
}
