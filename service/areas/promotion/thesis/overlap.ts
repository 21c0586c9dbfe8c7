/** Finds the passages of a text that other texts contain too. Only letters and digits count, so changed punctuation makes no difference. */

export interface Source {
  title: string
  text: string
}

/** A part of the text, with the title of its source if it has one. All passages together are the whole text. */
export interface Passage {
  text: string
  source?: string
}

export interface Overlap {
  /** The share of letters and digits that are also in a source, from 0 to 1. */
  similarity: number
  passages: Passage[]
}

const LETTER = /[\p{L}\p{N}]/gu

/** Makes a letter narrow and small. The result is always one UTF-16 unit, so the index of a letter is its position in the text. */
const plain = (letter: string) => letter.normalize('NFKC').toLowerCase().at(-1)!

export const lettersOf = (text: string) => (text.match(LETTER) ?? []).map(plain).join('')

/** All sequences of `length` letters, with the positions at which they begin. */
function runsOf(letters: string, length: number) {
  const runs = new Map<string, number[]>()
  for (let at = 0; at + length <= letters.length; at++) {
    const run = letters.slice(at, at + length)
    if (runs.has(run)) runs.get(run)!.push(at)
    else runs.set(run, [at])
  }
  return runs
}

/** For each letter, the first source that contains a sequence with this letter. */
function sourcesByLetter(letters: string, sources: Source[], shortest: number) {
  const runs = runsOf(letters, shortest)
  const found = Array.from<string | undefined>({ length: letters.length })
  for (const { title, text } of sources) {
    for (let at = 0; at + shortest <= text.length; at++) {
      const run = text.slice(at, at + shortest)
      for (const start of runs.get(run) ?? []) {
        for (let place = start; place < start + shortest; place++) found[place] ??= title
      }
      runs.delete(run)
    }
  }
  return found
}

/** Compares a text with the sources, whose texts have to be the result of `lettersOf`. A match is at least `shortest` letters long. */
export function overlapOf(text: string, sources: Source[], shortest: number): Overlap {
  const found = sourcesByLetter(lettersOf(text), sources, shortest)
  const cuts = [...text.matchAll(LETTER)]
    .map(({ index }, at) => ({ start: at && index, source: found[at] }))
    .filter(({ source }, at) => at === 0 || source !== found[at - 1])
  if (cuts.length === 0) return { similarity: 0, passages: [{ text }] }

  return {
    similarity: found.filter(Boolean).length / found.length,
    passages: cuts.map(({ start, source }, at) => ({ text: text.slice(start, cuts[at + 1]?.start), source })),
  }
}
