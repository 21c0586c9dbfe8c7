/** Marks the texts of a Word document that stand out, and finds the looks of the options in its questions. */
import type { DraftQuestion } from '@/api/question'
import type { DocumentContent, Mark } from '../../documents/contentOf'
import type { Look } from '../../documents/wordLooks'
import { holdsOptions, isOption } from './documentReader/options'
import { SOURCE, underlined, withoutMarks } from './documentReader/plainLines'

export const LOOKS: Look[] = ['bold', 'underlined', 'highlighted', 'red', 'green', 'blue']
export const bitOf = (look: Look) => 2 ** LOOKS.indexOf(look)

/** The sign in front of a text that stands out has a bit for each of its looks. The sign behind the text has none. */
const PLAIN = '\uE100'
const SIGNS = /[\uE100-\uE13F]/g
const looksIn = (sign: string) => sign.charCodeAt(0) - PLAIN.charCodeAt(0)

export const mark: Mark = (text, looks) =>
  looks.length ? `${String.fromCharCode(looks.reduce((code, look) => code + bitOf(look), PLAIN.charCodeAt(0)))}${text}${PLAIN}` : text

export const withoutSigns = (text: string) => text.replace(SIGNS, '')

/** Marks underlined words in another way, because they may be the answers in a text with blanks. */
const withUnderlines = (text: string) => withoutSigns(text.replace(/([\uE101-\uE13F])([^\uE100]+)/g, (_, sign, words) =>
  looksIn(sign) & bitOf('underlined') ? words.replace(/[^\n]+/g, underlined) : words))
  .replace(/\uE001\uE000/g, '')
  .replace(/\uE000\s*\uE001/g, '____')

const holdsOption = (line: string) => isOption(line) || holdsOptions(line)

/** The content without the marks, as the reader of documents needs it. */
export const withoutLooks = ({ text, sheets }: DocumentContent): DocumentContent => ({
  text: withUnderlines(text).split('\n').map(line => holdsOption(withoutMarks(line)) ? withoutMarks(line) : line).join('\n'),
  sheets: sheets?.map(rows => rows.map(cells => cells.map(cell => withoutSigns(cell).trim()))),
})

/** The characters that are the same in a document and in its questions. */
const plain = (text: string) => text.normalize('NFKC').toUpperCase().replace(/[^\p{L}\p{N}\p{Sm}]/gu, '')

/** All such characters of the document, and the sign for each of them. */
function charactersOf(marked: string) {
  let [text, signs] = ['', '']
  for (const part of marked.replace(SOURCE, source => source.match(SIGNS)?.join('') ?? '').split(/(?=[\uE100-\uE13F])/)) {
    const characters = plain(part)
    text += characters
    signs += (part.match(SIGNS)?.[0] ?? PLAIN).repeat(characters.length)
  }
  return { text, signs }
}

export interface Choice {
  question: DraftQuestion
  /** For each option, the looks of its whole text and those of any part. Empty if the options were not found in the document. */
  options: { looks: number, partLooks: number }[]
}

/** Finds the options of the questions in the document, one question after the other. */
export function choicesIn(questions: DraftQuestion[], marked: string): Choice[] {
  const { text, signs } = charactersOf(marked)
  let end = 0

  /** Without letters, the options are the cells of a table. */
  function optionsOf({ title, option = {} }: DraftQuestion, hasLetters: boolean) {
    const written = Object.entries(option).map(([letter, words]) => ({ letter: hasLetters ? letter : '', words: plain(words) }))
    const place = text.indexOf(written.map(({ letter, words }) => letter + words).join(''), end)
    const isBelowTitle = place >= 0 && text.slice(Math.max(end, place - 40), place).includes(plain(title).slice(-4))
    if (!isBelowTitle) return undefined

    end = place
    return written.map(({ letter, words }) => {
      end += letter.length + words.length
      const looks = [...signs.slice(end - words.length, end)].map(looksIn)
      return { looks: looks.reduce((all, own) => all & own, looks[0] ?? 0), partLooks: looks.reduce((all, own) => all | own, 0) }
    })
  }

  return questions.filter(({ option }) => option?.A).map(question => ({ question, options: optionsOf(question, true) ?? optionsOf(question, false) ?? [] }))
}
