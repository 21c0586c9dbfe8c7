/** Separates the title of a question from its options. */
import { OPTION_LETTERS } from '@/api/readQuestions'
import { inAnyCase, pattern } from './pattern'
import { OPTION, OPTION_SIGN } from './words'

const everywhere = (styles: Record<string, RegExp>) => Object.values(styles).map(style => new RegExp(style, 'g'))

/** The ways to mark options. For a new way, add a row, and its sign to `OPTION_SIGN`. */
const STYLES = everywhere({
  'A.甲': pattern`(?<![A-Z]|[a-z](?=A))(?<letter>[A-I])\s{0,3}(．|(?<![^\s|][A-I]\s?)\|)`, // but not in "方案A|方案B"
  'A、甲': pattern`(?<![A-Z{→>=]|\w（)(?<letter>[A-I])\s{0,3}[、，]`, // but not in "R(A,B)"
  '（A）甲': pattern`[（【]\s?(?<letter>[A-I])\s?[）】][．、：]?((?<=[（【][A-H][）】]\s{0,9}[（【][A-I][）】])|(?!\s*$))`, // but not behind the last option, where the answer can stand
  'A）甲': pattern`(?<![A-Z]|（ )(?<letter>[A-I])\s?）`,
  'A：甲': pattern`(选项|(?<![A-Z]))(?<letter>[A-I])\s?：`,
  'A.甲 B、乙': pattern`(?<=\s)(?<letter>[A-I])\s?[．、]`,
})

/** A letter without a sign: "A甲", "A 甲", but none of the letters in "A、B和C". */
const BARE = pattern`(?<![A-Za-z\d]|[、，和与或及+=] )(?<letter>[A-I])( +(?=[^\s、，）])|(?=[ぁ-ヿ一-龥\d《“]))`
const BARE_LETTERS = new RegExp(BARE, 'g')
/** Such a letter at the beginning of a line or behind a wide gap. */
const BARE_LETTERS_APART = new RegExp(pattern`(?<=^|[\n\t\u3000；]| {2})${BARE}`, 'g')
/** Short options behind a title, up to the end of the question. */
const BARE_OPTIONS = pattern`(?<=\n|[？）][。．]?\s{0,3})A[^，。；？]+$`
/** The same in a longer text: behind a title, or behind "A" and a space. */
const BARE_LETTERS_BEHIND = new RegExp(pattern`(?<=^|\n|[？。）_]\s{0,3}|A[^\n]{0,99}\s)(?<letter>[A-I])\s?(?=[一-龥\d])`, 'g')
const BOXES = new RegExp(pattern`□`, 'g')
const SMALL_LETTERS = new RegExp(pattern`(?<=^|[\s；])（?(?<letter>[a-i])[．、）]`, 'g')

interface Marker {
  /** 0 for A, 1 for B. */
  letter: number
  index: number
  end: number
  /** Whether the marker is at the beginning of a line, after a gap or directly after a word. */
  place: 'line' | 'gap' | 'words'
}

const LINE_BEGINNING = pattern`(^|\n)□?\s*$`
const GAP = pattern`[\s；]$`

function markersOf(style: RegExp, text: string): Marker[] {
  return Array.from(text.matchAll(style), ({ 0: marker, groups, index }, at) => {
    const before = text.slice(Math.max(0, index - 3), index)
    const place = LINE_BEGINNING.test(before) ? 'line' : GAP.test(before) ? 'gap' : 'words'
    return { letter: groups ? OPTION_LETTERS.indexOf(groups.letter.toUpperCase()) : at, index, end: index + marker.length, place }
  })
}

const byPlace = (one: Marker, other: Marker) => one.index - other.index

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

const BOX_BEHIND = pattern`[□|]?\s*$`
const withoutBox = (text: string) => text.replace(BOX_BEHIND, '')

function cutAt(chain: Marker[], text: string): CutQuestion {
  const options: string[] = Array(Math.max(...chain.map(({ letter }) => letter)) + 1).fill('')
  for (const [at, { letter, end }] of chain.entries()) options[letter] = withoutBox(text.slice(end, chain[at + 1]?.index)).trim()
  return { title: withoutBox(text.slice(0, chain[0].index)), options }
}

/** Letters without a sign that are the only ones behind the title: "甲是（ ）A一B二C三". With two letters, the second stands behind a space. */
function onlyBareLetters(text: string): Marker[] {
  const start = text.search(BARE_OPTIONS)
  const markers = markersOf(BARE_LETTERS, text).filter(({ index }) => start >= 0 && index >= start)
  const apart = markers.filter(({ place, index, end }) => place !== 'words' && end > index + 1) // without "A" in "A 维生素A B A类"
  const inOrder = [apart, markers.filter(({ place }) => place !== 'words'), markers].filter(found => found.every(({ letter }, at) => letter === at))
  return longestOf(inOrder.filter(({ length, 1: second }) => length > 2 || second?.place !== 'words'))
}

const isFull = (chain: Marker[], text: string) => chain.length > 1 && cutAt(chain, text).options.every(Boolean)

/** Whether the chain has all markers of the other one, and more. The letters in "A：甲、B：乙、C：丙中谁对？" are no options if "A.丁" follows. */
const completes = (chain: Marker[], other: Marker[]) => chain.length > other.length && other.every(({ index }) => chain.some(marker => marker.index === index))

/** The chains that can be the options, beginning with the most likely one. */
function chainsIn(text: string, needsMarkers: boolean): Marker[][] {
  const byStyle = STYLES.map(style => markersOf(style, text))
  const behindGaps = byStyle.map(markers => markers.filter(({ place }) => place !== 'words'))
  const onLines = byStyle.flat().filter(({ place }) => place === 'line').sort(byPlace)
  const apart = longestOf([chainIn(onLines, true), ...behindGaps.flatMap(markers => [chainIn(markers), columnsIn(markers)])])
  const anywhere = longestOf(byStyle.map(markers => chainIn(markers)).filter(chain => isFull(chain, text)))

  const bare = markersOf(BARE_LETTERS_APART, text)
  const mixed = longestOf(behindGaps.map(markers => chainIn([...bare, ...markers].sort(byPlace)))) // "A.甲  B乙  C.丙"
  const longer = [anywhere, mixed].find(chain => apart.length && completes(chain, apart) && isFull(chain, text))

  /** These marks can also be part of the text, so options with other marks are preferred. */
  const weak = needsMarkers ? [] : [longestOf([mixed, onlyBareLetters(text)]), ...[BARE_LETTERS_BEHIND, BOXES].map(style => chainIn(markersOf(style, text)))]
  return [longer ?? apart, chainIn(markersOf(SMALL_LETTERS, text)), ...weak, anywhere]
}

/** A longer text is not a question, and would take too much time. */
const LONGEST_QUESTION = 20_000

/** `needsMarkers` ignores options without signs behind their letters. */
export function cutOptions(text: string, needsMarkers = false): CutQuestion {
  const options = text.length > LONGEST_QUESTION ? undefined : chainsIn(text, needsMarkers).find(chain => chain.length > 1)
  return options ? cutAt(options, text) : { title: text, options: [] }
}

/** The first option at the beginning of a line. Without a sign, all four stand on this line. */
const FIRST_OPTION = pattern`^□? ([（【]?[Aa] ${OPTION_SIGN}|A\s|□|A(?=([ぁ-ヿ一-龥\d][^A-Z]*\s[B-D]){3}))`
const ANY_OPTION = inAnyCase(pattern`^(□|${OPTION}|[A-I]\s)`)
const SEVERAL_OPTIONS = inAnyCase(pattern`(?<![A-Z])A ${OPTION_SIGN}.*[^A-Z、]B ${OPTION_SIGN}`)

export const beginsOptions = (line: string) => FIRST_OPTION.test(line)
export const isOption = (line: string) => ANY_OPTION.test(line)
export const holdsOptions = (line: string) => SEVERAL_OPTIONS.test(line.slice(0, 1000))

/** "对" and "错" at the end of a judgement, from which users choose. One of them may have a tick. */
export const VERDICT_OPTIONS = inAnyCase(pattern`
  (?<=[\s。．？]|^)（?([对是√]|正确|T|True)(?<right> √)?[\s/／、]+([错否×]|错误|F|False)(?<wrong> √)?）?$`)
