/** The options of a question in a document, however they are marked, as "A、". */
import { OPTION_LETTERS, WORD_JOINER } from '@/api/readQuestions'

const PLAIN = /(?:(^)[^\S\n]*|)(?<![A-Z])([A-I])[^\S\n]?[.．、|]/gm

/** Each gives whether its marker begins a line, and the letter. */
const MARKERS = [
  PLAIN,
  /(?:(^)[^\S\n]*|)[(（[【]([A-I])[)）\]】][.．、:：]?/gm,
  /(?:(^)[^\S\n]*|)(?<![A-Z(（])([A-I])[)）:：]/gm,
  /(^)[^\S\n]*[(（]?([a-i])[.．、)）:：]/gm,
]

/** Such as "图中A、B、C三点", but not the "B、C" of "A、血糖B、C反应蛋白". */
const LISTED_LETTERS = /(?<=\S|[A-I\d][.、]?\s+)A(?:、[B-I](?![A-Z]))+/g

const asWords = (marker: string) => marker[0] + WORD_JOINER + marker.slice(1)

/** Options come in order. The "A." of "图A." in the stem is none, nor is the "D." of "James D.Watson" in an option. */
function rewritten(words: string, marker: RegExp): string {
  const places = [...words.matchAll(marker)]
  const haveLines = places.some(([, start, letter]) => start !== undefined && letter === 'B')
  const lastPlaces = new Map(places.filter(({ index }) => /^\s?$/.test(words.charAt(index - 1))).map(({ 2: letter, index }) => [letter, index]))
  let next = 'A'

  return words.replace(marker, (written: string, start: string | undefined, letter: string, at: number) => {
    if (start === undefined) {
      const comesAgain = lastPlaces.get(letter)! > at
      const isInName = haveLines && /[a-z.]\s$/i.test(words.slice(at - 2, at))
      if (letter !== next || comesAgain || isInName) return marker === PLAIN ? asWords(written) : written
    }
    next = String.fromCharCode(letter.charCodeAt(0) + 1)
    return `${start ?? (marker === PLAIN ? '' : ' ')}${letter.toUpperCase()}、`
  })
}

/** Those of lines such as "A 三个月  B 四个月", which end a question. "A 公司" and "B 公司" say the same, so they are none. */
function withoutMarkers(question: string): string {
  const lines = question.replace(/(^|\s)([A-I])\s+(?=\S)/g, '$1$2 ').split(/\s{2,}|[\n\t]/).filter(Boolean)
  const first = lines.findLastIndex(line => /^A(?![a-z])/i.test(line))
  const options = lines.slice(first)
  const texts = options.map(line => line.slice(1).trim())
  const areOptions = first > 0 && options.every((line, at) => line.startsWith(OPTION_LETTERS[at]) && !/^[a-z]/i.test(line.slice(1)))
  if (!areOptions || new Set(texts).size < 2) return question

  return rewritten([...lines.slice(0, first), ...texts.map((text, at) => `${OPTION_LETTERS[at]}、${text}`), ''].join('\n'), PLAIN)
}

/** The circles and boxes of a form. Beside letters they mark no options. */
const BOX = /^[^\S\n]?[○◯□☐]/gm
const FIRST_LETTER = /^[^\S\n]*[○◯□☐]?[^\S\n]*[(（【[]?A[)）】\].．、:：]/im

function withLettersForBoxes(question: string): string {
  if (FIRST_LETTER.test(question)) return question.replace(BOX, '')

  let boxes = 0
  return question.replace(BOX, box => OPTION_LETTERS[boxes] ? `${OPTION_LETTERS[boxes++]}、` : box)
}

const OPTION_START = /(?:^|(?<=\S)[^\S\n]+)(?=[(（]?[A-I][.．、)）:：])/m

/** Those that run down two columns are read line by line: A, C, B, D. */
function withColumnsInOrder(question: string): string {
  const [title, ...options] = question.split(OPTION_START)
  const letters = options.map(option => option.match(/[A-I]/)![0]).join('')
  const sorted = [...letters].sort().join('')
  if (options.length < 4 || letters === sorted || !OPTION_LETTERS.startsWith(sorted)) return question

  return `${title.trimEnd()}\n${[...sorted].map(letter => `${options[letters.indexOf(letter)].trimEnd()}\n`).join('')}`
}

/** Only where they have markers, if an answer names none of them. */
export function withPlainOptions(question: string, needMarkers = false): string {
  const plain = question.replace(LISTED_LETTERS, letters => letters.replaceAll('、', `${WORD_JOINER}、`))
  const words = withColumnsInOrder(needMarkers ? plain : withLettersForBoxes(plain))
  const used = MARKERS.find((marker) => {
    const letters = new Set([...words.matchAll(marker)].map(([,, letter]) => letter.toUpperCase()))
    return letters.has('A') && letters.has('B')
  })
  if (!used) return needMarkers ? words : withoutMarkers(words)

  return rewritten(used === PLAIN ? words : rewritten(words, used), PLAIN)
}
