/** Marks the texts of a Word document that stand out, and finds the looks of the options in its questions. */
import type { DraftQuestion } from '@/api/question'
import type { DocumentContent, Mark } from '../../documents/contentOf'
import type { Look } from '../../documents/wordLooks'
import { withColouredAnswers } from './colouredAnswers'
import { SOURCE } from './documentReader/changes'
import { holdsOptions, isOption, VERDICT_OPTIONS } from './documentReader/options'
import { pattern } from './documentReader/pattern'
import { coloured, underlined, withoutMarks } from './documentReader/underlines'
import { OPTION } from './documentReader/words'

/** The signs in front of a text that stands out, one for each of its looks. */
const SIGNS: Record<Look, string> = {
  underlined: '\uE101', bold: '\uE102', highlighted: '\uE103', red: '\uE104', green: '\uE105', blue: '\uE106', heading: '\uE107',
}
/** The sign behind such a text. */
const END = '\uE100'
const ANY_SIGN = /[\uE100-\uE107]/g
/** A text with the signs in front of it, or without any. */
const PIECE = /([\uE101-\uE107]*)([^\uE100-\uE107]+)/g

export const mark: Mark = (text, looks) => looks.length ? `${looks.map(look => SIGNS[look]).join('')}${text}${END}` : text

/** Bold or coloured text begins here. */
const BEGINNING = pattern`\*\*|<(font|span)\ [^>\n]{0,99}color[^>\n]{1,99}>`
/** An option that stands out in Markdown or HTML: "**B.甲**", "B.<font color='red'>甲</font>". */
const MARKUP = new RegExp(pattern`((?<=${OPTION} )|(?=${BEGINNING}${OPTION} [^\s*]))${BEGINNING}(?<words>[^\s*<][^*<\n]*)(\*\*|</(font|span)>)`, 'g')

/** Marks such options like the red ones of a Word document. */
export const withMarkup = (text: string) => text.replace(MARKUP, (...found) => mark(found.at(-1).words, ['red']))

const SOURCES = new RegExp(SOURCE, 'g')

const withoutSigns = (text: string) => text.replace(ANY_SIGN, '')

/** The beginnings of lines that are headings. */
const HEADINGS = new RegExp(`^(?=.*${SIGNS.heading})`, 'gm')

const COLOURS = [SIGNS.red, SIGNS.green, SIGNS.blue]

/** Marks headings as in Markdown, and underlined and coloured words in other ways, because they may be the answers in a text with blanks. */
const withMarks = (text: string) => text
  .replace(HEADINGS, '### ')
  .replace(PIECE, (_, look: string, words: string) => {
    const mark = look.includes(SIGNS.underlined) ? underlined : COLOURS.some(colour => look.includes(colour)) ? coloured : undefined
    return mark ? words.replace(/[^\n]+/g, mark) : words
  })
  .replace(ANY_SIGN, '')
  .replace(/\uE001[\uE000\uE002]/g, '')
  .replace(/\uE000\s*\uE001/g, '____')

const holdsOption = (line: string) => isOption(line) || holdsOptions(line) || VERDICT_OPTIONS.test(line)

/** A line with the marks of `withMarks`. An option needs none. */
const MARKED_LINE = /^.*[\uE000-\uE002].*$/gm

function withoutSignsInText(text: string): string {
  const marked = withMarks(text).replace(MARKED_LINE, line => holdsOption(withoutMarks(line).trim()) ? withoutMarks(line) : line)
  return withColouredAnswers(marked)
}

/** The content without the signs, as the reader of documents needs it. */
export const withoutLooks = ({ text, sheets, tables }: DocumentContent): DocumentContent => ({
  text: withoutSignsInText(text),
  sheets, // a workbook has no signs
  tables: tables?.map(({ rows, written }) => ({ rows: rows.map(cells => cells.map(cell => withoutSigns(cell).trim())), written: withoutSignsInText(written) })),
})

/** The characters that are the same in a document and in its questions. */
const plain = (text: string) => text.normalize('NFKC').toUpperCase().replace(/[^\p{L}\p{N}\p{Sm}]/gu, '').replace(/正确/g, '对').replace(/错误/g, '错')

export interface Choice {
  question: DraftQuestion
  /** The signs of each option. Undefined if only a part of it stands out. */
  looks: (string | undefined)[]
}

/** Finds the options of the questions in the document, one question after the other. */
export function choicesIn(questions: DraftQuestion[], marked: string): Choice[] {
  if (!marked.includes(END)) return []

  const withoutSources = marked.replace(SOURCES, source => source.match(ANY_SIGN)?.join('') ?? '')
  const pieces = Array.from(withoutSources.matchAll(PIECE), ([, look, words]) => ({ look: look.replace(SIGNS.heading, ''), words: plain(words) })) // a heading is no sign of the right option
  const text = pieces.map(({ words }) => words).join('')
  const looks = pieces.flatMap(({ look, words }) => Array<string>(words.length).fill(look))
  let end = 0

  /** Without letters, the options are the cells of a table, or "对" and "错". */
  function looksOf({ title, option = {} }: DraftQuestion, hasLetters: boolean): Choice['looks'] | undefined {
    const options = Object.entries(option).map(([letter, words]) => [hasLetters ? letter : '', plain(words)])
    const place = text.indexOf(options.flat().join(''), end)
    const isBelowTitle = text.slice(Math.max(end, place - 40), Math.max(place, 0)).includes(plain(title).slice(-4))
    if (!isBelowTitle) return undefined

    end = place
    return options.map((parts) => {
      const [ofLetter, ofWords] = parts.map(({ length }) => new Set(looks.slice(end, end += length)))
      return ofWords.size > 1 ? undefined : [...ofWords][0] || ([...ofLetter][0] ?? '')
    })
  }

  return questions.filter(({ option }) => option).flatMap((question) => {
    const looks = looksOf(question, true) ?? looksOf(question, false)
    return looks ? { question, looks } : []
  })
}
