/** Separates the title of a question from its options. */
import { OPTION_LETTERS } from '@/api/readQuestions'

/** The ways to mark options. For a new way, add a row. */
const STYLES: Record<string, RegExp> = {
  'A.甲': /(?<![A-Za-z])([A-I])\s?[.．|]/g,
  'A、甲': /(?<![A-Z])([A-I])\s?[、，,]/g,
  '（A）甲': /[(（【[]\s?([A-I])\s?[)）】\]][.．、:：]?/g,
  'A）甲': /(?<![A-Z]|[(（]\s?)([A-I])\s?[)）]/g,
  'A：甲': /(?<![A-Z])([A-I])\s?[:：]/g,
  'A.甲 B、乙': /(?<=\s)([A-I])\s?[.．、]/g,
}

/** These marks can also be part of the text, so options with other marks are preferred. */
const WEAK_STYLES: Record<string, RegExp> = {
  'A 甲': /(?<=^|\n|\t|[^\S\n]{2}|[；;]\s?)([A-I])(?:[^\S\n]+|(?=[\u4E00-\u9FFF\d]))/g,
  'A甲 B乙': /(?<=^|\n|[？?。）)]\s{0,3}|A[^\n]{0,99}\s)([A-I])\s?(?=[\u4E00-\u9FFF\d])/g,
  '○甲': /[○◯□☐]()/g,
}
const SMALL_LETTERS = /(?<=^|[\s；;])[(（]?([a-i])[.．、)）]/g

interface Marker {
  /** 0 for A, 1 for B. */
  letter: number
  index: number
  end: number
  /** Whether the marker is at the beginning of a line, after a gap or directly after a word. */
  place: 'line' | 'gap' | 'words'
}

function markersOf(pattern: RegExp, text: string): Marker[] {
  return [...text.matchAll(pattern)].map(({ 0: marker, 1: letter, index }, at) => {
    const before = text.slice(Math.max(0, index - 3), index)
    const place = /(?:^|\n)[○◯□☐]?\s*$/.test(before) ? 'line' : /[\s；;]$/.test(before) ? 'gap' : 'words'
    return { letter: letter ? OPTION_LETTERS.indexOf(letter.toUpperCase()) : at, index, end: index + marker.length, place }
  })
}

const longestOf = (chains: Marker[][]) => chains.reduce((longest, chain) => chain.length > longest.length ? chain : longest, [])

/** The longest chain A, B, C …. The search begins at the end, because the title can contain such letters too. */
const chainIn = (markers: Marker[], mayLackLetters = false) => longestOf([...OPTION_LETTERS].map((_, last) => {
  const chain: Marker[] = []
  for (const marker of markers.toReversed()) {
    const next = chain[0]?.letter ?? last + 1
    if (marker.letter === next - 1 || (chain.length && mayLackLetters && marker.letter < next)) chain.unshift(marker)
  }
  return chain[0]?.letter === 0 ? chain : []
}))

/** Options in two columns are read line by line: A, C, B, D. */
function columnsIn(markers: Marker[]): Marker[] {
  const letters = markers.map(({ letter }) => letter).sort()
  return letters.length > 3 && letters.every((letter, at) => letter === at) ? markers : []
}

interface CutQuestion {
  title: string
  /** The text of each option, at the place of its letter. Empty if a letter is missing. */
  options: string[]
}

const withoutBox = (text: string) => text.replace(/[○◯□☐|]?\s*$/, '')

function cutAt(chain: Marker[], text: string): CutQuestion {
  const options: string[] = Array(Math.max(...chain.map(({ letter }) => letter)) + 1).fill('')
  for (const [at, { letter, end }] of chain.entries()) options[letter] = withoutBox(text.slice(end, chain[at + 1]?.index)).trim()
  return { title: withoutBox(text.slice(0, chain[0].index)), options }
}

/** The chains that can be the options, beginning with the most likely one. */
function chainsIn(text: string, needsMarkers: boolean): Marker[][] {
  const isFull = (chain: Marker[]) => chain.length > 1 && cutAt(chain, text).options.every(Boolean)
  const byStyle = Object.values(STYLES).map(pattern => markersOf(pattern, text))
  const onLines = chainIn(byStyle.flat().filter(({ place }) => place === 'line').sort((one, other) => one.index - other.index), true)

  const behindGaps = byStyle.map(markers => markers.filter(({ place }) => place !== 'words')).flatMap(markers => [chainIn(markers), columnsIn(markers)])
  const apart = longestOf([onLines, ...behindGaps])
  const anywhere = longestOf(byStyle.map(markers => chainIn(markers)).filter(isFull))

  const weak = needsMarkers ? [] : Object.values(WEAK_STYLES).map(pattern => chainIn(markersOf(pattern, text)))
  return [apart.length > 1 && anywhere.length > apart.length ? anywhere : apart, chainIn(markersOf(SMALL_LETTERS, text)), ...weak, anywhere]
}

/** A longer text is not a question, and would take too much time. */
const LONGEST_QUESTION = 20_000

/** `needsMarkers` ignores options in `WEAK_STYLES`. */
export function cutOptions(text: string, needsMarkers = false): CutQuestion {
  const options = text.length > LONGEST_QUESTION ? undefined : chainsIn(text, needsMarkers).find(chain => chain.length > 1)
  return options ? cutAt(options, text) : { title: text, options: [] }
}

/** Whether the line begins with the first option. */
export const beginsOptions = (line: string) => /^[○◯□☐]?\s?(?:[(（【[]?[Aa]\s?[)）】\].．、:：|]|A\s|[○◯□☐])/.test(line)

/** Whether the line begins with any option. */
export const isOption = (line: string) => /^(?:[○◯□☐]|[(（【[]?[A-I]\s?[)）】\].．、:：|]|[A-I]\s)/i.test(line)

/** "对" and "错" at the end of a judgement, from which users choose. One of them may have a tick. */
export const VERDICTS = /(?<=[\s。.？?]|^)[(（]?(?:[对是√]|正确|T|True)(\s?[√✓✔])?[\s/／、]+(?:[错否×]|错误|F|False)(\s?[√✓✔])?[)）]?$/i

/** Whether the line contains several options. */
export const holdsOptions = (line: string) => /(?<![A-Z])A\s?[)）\]】.．、:：|].*[^A-Z、]B\s?[)）\]】.．、:：|]/i.test(line.slice(0, 1000))
