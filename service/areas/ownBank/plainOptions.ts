/** The options of a question in a document, however they are marked, as "A、". */
import { WORD_JOINER } from '@/api/readQuestions'

const PLAIN = /(?:(^)[^\S\n]*|)(?<![A-Z])([A-I])[^\S\n]?[.．、|]/gm

/** Each gives whether its marker begins a line, and the letter. */
const MARKERS = [
  PLAIN,
  /(?:(^)[^\S\n]*|)[(（[【]([A-I])[)）\]】][.．、:：]?/gm,
  /(?:(^)[^\S\n]*|)(?<![A-Z(（])([A-I])[)）:：]/gm,
  /(^)[^\S\n]*[(（]?([a-i])[.．、)）:：]/gm,
]

/** Those of "A、B两地". */
const LISTED_LETTER = /[A-H]、(?<=\S[^\S\n]*.、)(?=[B-I](?![A-Z]))/g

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
      const isInName = /[a-z.]\s$/i.test(words.slice(at - 2, at)) && (haveLines || comesAgain || letter !== next)
      if (isInName || (comesAgain && letter === 'A')) return marker === PLAIN ? asWords(written) : written
      if (letter !== next) return written
    }
    next = String.fromCharCode(letter.charCodeAt(0) + 1)
    return `${start ?? (marker === PLAIN ? '' : ' ')}${letter.toUpperCase()}、`
  })
}

export function withPlainOptions(question: string): string {
  const words = question.replace(LISTED_LETTER, asWords)
  const used = MARKERS.find((marker) => {
    const letters = new Set([...words.matchAll(marker)].map(([,, letter]) => letter.toUpperCase()))
    return letters.has('A') && letters.has('B')
  })
  if (!used) return words

  return rewritten(used === PLAIN ? words : rewritten(words, used), PLAIN)
}
