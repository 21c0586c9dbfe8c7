/** Answers that stand together behind their questions, such as "参考答案 1-5 ABCDA". */
import { ANALYSIS, ANSWER, hasAnswer, questionNumbers } from '@/api/readQuestions'

/** Such as "二、多项选择题（每题2分）". */
export const SECTION_HEADING = /^[^\S\n]*([一二三四五六七八九十]+)、.{0,4}(?:选择|[单多]选|不定项|判断|是非|填空|[简问解]答|论述|分析|案例|计算|综合|[主客]观)题.*$/gm

const LIST_HEADING = /^.{0,30}(?<!备选)答\s?案(?:[及与和、]?(?:试题|详细)?(?:解析|详解|解答|评分标准))?[】\])）]?[:：]?$/

/** As a line of a question or of an answer begins. */
const NUMBERED = /^\s*[(（第]?[1-9]\d*\s?[题.．、|)）]/
const FIRST_OPTION = /^\s*[(（]?A[)）.．、:：]/

const SHORT_ANSWER = '(?:[A-I]+(?:[、,，][A-I]+)*|[√✓✔×✗✘对错]|正确|错误)'
const SHORT_ENTRY = `[(（第]?(?<!\\d)([1-9]\\d{0,3})[题.．、:：)）]+[^\\S\\n]?(?=${SHORT_ANSWER}(?:[\\s,，;；。(（第]|\\d+[.．、)）]|$))`
const SHORT_ENTRIES = new RegExp(SHORT_ENTRY, 'g')
const ONE_ENTRY = new RegExp(`^\\s*${SHORT_ENTRY}`)
const TWO_ENTRIES = new RegExp(`^\\s*(?:.{0,30}答\\s?案[】\\])）]?[:：]?\\s*)?${SHORT_ENTRY}${SHORT_ANSWER}[\\s,，;；。]*${SHORT_ENTRY}`)

const RANGE = /(?<=^|[\s:：])([1-9]\d{0,3})[^\S\n]?[-~～—–－至]+[^\S\n]?([1-9]\d{0,3})[题.．、:：)）]*([A-I√✓✔×✗✘对错\s,，、;；]+)/gm
const TABLE = new RegExp(`题\\s?号\\s+([1-9]\\d{0,3})(?:\\s+[1-9]\\d{0,3}){0,200}\\s+答\\s?案[:：]?((?:\\s*${SHORT_ANSWER}(?=\\s|$)){1,200})`, 'g')

/** Such as "1A 2B" and "1【A】2【B】". */
const BARE_ENTRIES = /^(?:[^\S\n]*[1-9]\d{0,3}[^\S\n]*[【[(（]?(?:[A-I]+|[√✓✔×✗✘])[】\])）]?[,，;；]?\n?){2,200}$/gm
const BARE_ENTRY = /(\d+)[^\S\n]*[【[(（]?([A-I]+|[√✓✔×✗✘])/g

const wordsOf = (text: string) => text.split(/[\s,，、;；]+/).filter(Boolean)
const entriesFrom = (first: string, answers: string[]) => `\n${answers.map((answer, at) => `${Number(first) + at}.${answer}`).join(' ')}\n`

/** "1-3 ABC" and a table of numbers and letters become "1.A 2.B 3.C". */
export const withSingleEntries = (text: string) => text
  .replace(BARE_ENTRIES, (written) => {
    const entries = [...written.matchAll(BARE_ENTRY)]
    const areInOrder = entries.every(([, number], at) => Number(number) === Number(entries[0][1]) + at)
    return areInOrder ? entriesFrom(entries[0][1], entries.map(([,, answer]) => answer)) : written
  })
  .replace(TABLE, (_, first: string, answers: string) => entriesFrom(first, wordsOf(answers)))
  .replace(RANGE, (written, first: string, last: string, answers: string) => {
    const words = wordsOf(answers)
    const single = [words, [...words.join('')]].find(({ length }) => length > 1 && length === Number(last) - Number(first) + 1)
    return single ? entriesFrom(first, single) : written
  })

/** Such as a case that lists what it asks: its answer stands in place. */
const areOne = (questions: string[]) => questionNumbers([...questions, '答案：'].join('\n')).length === 1

interface DocumentPart {
  questions: string[]
  /** The lines of the list that answers them; none where each question has its answer with it. */
  answers: string[]
}

/** Each chapter may have its answers behind it. An entry with options of its own is a question again. */
export function partsOf(text: string): DocumentPart[] {
  const parts: DocumentPart[] = [{ questions: [], answers: [] }]
  let unanswered = 0
  let lastEntry = 0

  for (const line of text.split('\n')) {
    const { questions, answers } = parts.at(-1)!
    const isHeading = unanswered > 1 && LIST_HEADING.test(line.trim())
    const beginsList = unanswered > 1 && (TWO_ENTRIES.test(line) || (isHeading && !areOne(questions)))
    if (!answers.length && !beginsList) {
      questions.push(isHeading ? '答案：' : line)
      if (isHeading || hasAnswer(line)) unanswered = -Infinity
      else if (NUMBERED.test(line)) unanswered += 1
    } else if (lastEntry && FIRST_OPTION.test(line)) {
      parts.push({ questions: [...answers.splice(lastEntry), line], answers: [] })
      unanswered = 1
      lastEntry = 0
    } else {
      if (hasAnswer(line) || ANALYSIS.test(line) || ONE_ENTRY.test(line)) lastEntry = 0
      else if (NUMBERED.test(line)) lastEntry = answers.length
      answers.push(line)
    }
  }
  return parts
}

interface Section {
  heading?: string
  /** Where a question stands among all, by its number. */
  places: Map<number, number>
}

/** A section counts anew. */
function sectionsOf(text: string, numbers: ReturnType<typeof questionNumbers>): Section[] {
  const sections: Section[] = []
  for (const [at, { value, index }] of numbers.entries()) {
    const before = numbers[at - 1] ?? { value: Infinity, end: 0 }
    if (value <= before.value) {
      const [, heading] = [...text.slice(before.end, index).matchAll(SECTION_HEADING)].at(-1) ?? []
      sections.push({ heading, places: new Map() })
    }
    sections.at(-1)!.places.set(value, at)
  }
  return sections
}

/** By the places of their questions. A number that no question has belongs to the words of an answer. */
function answersIn(list: string, sections: Section[]): Map<number, string> {
  const named = new Map(sections.map(({ heading }, at) => [heading, at]))
  const answers = new Map<number, string>()
  let [section, last, place] = [0, 0, -1]

  for (const line of list.replace(SHORT_ENTRIES, '\n$1.').split('\n')) {
    const [, heading] = [...line.matchAll(SECTION_HEADING)][0] ?? []
    if (heading) {
      if (named.has(heading)) [section, last, place] = [named.get(heading)!, 0, -1]
      continue
    }
    const [marker, value] = line.match(/^\s*([1-9]\d*)[.．、|]/) ?? ['']
    const number = Number(value)
    if (number <= last && sections[section + 1]?.places.has(number)) [section, last] = [section + 1, 0]
    const found = number > last ? sections[section]?.places.get(number) : undefined
    if (found !== undefined) [last, place] = [number, found]
    answers.set(place, found === undefined ? `${answers.get(place) ?? ''}\n${line}` : line.slice(marker.length))
  }
  answers.delete(-1)
  return answers
}

/** Puts each answer of the list behind its question, and an empty one where there is none. */
export function withAnswers(text: string, list: string): string {
  if (!list) return text

  const numbers = questionNumbers(text)
  const answers = answersIn(list, sectionsOf(text, numbers))
  if (!answers.size) return `${text}\n${list}`

  const questions = numbers.map(({ index }, at) => {
    const answer = answers.get(at)?.trim() ?? ''
    return `${text.slice(index, numbers[at + 1]?.index)}\n${answer.search(ANSWER) === 0 ? '' : '答案：'}${answer}\n`
  })
  return text.slice(0, numbers[0].index) + questions.join('')
}
