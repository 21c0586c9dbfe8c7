/** Answers that stand together, such as "参考答案 1-5 ABCDA", come to their questions. */
import { ANALYSIS, ANSWER, cutBefore, questionNumbers } from '@/api/readQuestions'
import { answersFor, mayBeOne, ONE_ENTRY, ONLY_ANSWERS, SHORT_ENTRIES } from './answerEntries'
import { isLabel, LIST_HEADING, SECTION_HEADING } from './headings'

interface Section {
  heading: string
  /** Where a question stands among all, by its number. */
  places: Map<number, number>
}

/** A section has a heading, or counts anew. */
function sectionsOf(text: string, numbers: ReturnType<typeof questionNumbers>): Section[] {
  const sections: Section[] = []
  for (const [at, { value, index }] of numbers.entries()) {
    const before = numbers[at - 1] ?? { value: Infinity, end: 0 }
    const heading = text.slice(before.end, index).match(SECTION_HEADING)?.at(-1)
    if (heading || value <= before.value) sections.push({ heading: heading ?? '', places: new Map() })
    sections.at(-1)!.places.set(value, at)
  }
  return sections
}

/** By name the next that is `open`, or where the questions have no such headings, by its place. */
function sectionNamed(label: string, labels: string[], sections: Section[], isOpen: (section: Section, at: number) => boolean): number {
  const [name] = label.match(/[一二三四五六七八九十]+、|[单多判填简问论计综选不]/) ?? ['']
  const named = sections.filter(({ heading }) => heading && heading.includes(name))
  const found = named.find(section => isOpen(section, sections.indexOf(section))) ?? named[0]
  if (found || sections.some(({ heading }) => /[一二三四五六七八九十]、/.test(heading))) return sections.indexOf(found)

  return labels.length === sections.length ? labels.indexOf(label) : -1
}

const ENTRY_IN_LINE = /(?:[;；]\s?|(?<=[\s。]))([1-9]\d{0,3})[.．、](?!\d)/g
const numberOf = (line: string) => Number(line.match(/^\s*([1-9]\d*)[.．、|]/)?.[1] ?? 0)

/** "1.北京 2.上海" are two entries, unless the second number begins a line below. */
function entriesOf(lines: string[]): string[] {
  const numbers = lines.map(numberOf)
  return lines.flatMap((line, at) => {
    let last = numbers[at]
    let below = at + 1
    while (last && numbers[below] === 0) below += 1
    if (!last || numbers[below] === last + 1) return line

    return line.replace(ENTRY_IN_LINE, (marker, number) => Number(number) === last + 1 ? `\n${++last}.` : marker).split('\n')
  })
}

/** Without numbers there have to be as many as there are questions: on each line those of a section, or all together. */
function answersInOrder(lines: string[], sections: Section[]): string[] {
  const bySection = lines.map((line, at) => answersFor(sections[at]?.places.size ?? 0, line) ?? [])
  return bySection.every(({ length }) => length)
    ? bySection.flat()
    : answersFor(sections.reduce((sum, { places }) => sum + places.size, 0), lines.join(' ')) ?? []
}

/** Such as "试题解析". Behind all answers it begins a second list, which explains them. */
const EXPLANATIONS = /^\s*(?:[一二三四五六七八九十]+、)?(?:参考|试题|答案|详细){0,2}(?:解析|详解)\s*$/

const NUMBERED_ANSWER = /^\s*\d+[.．、|]\s*答案：/

/** By the places of their questions; nothing where that is not sure. A number that no question has belongs to the words of an answer. */
function answersIn(list: string, sections: Section[]): Map<number, string> | undefined {
  const lines = entriesOf(list.replace(SHORT_ENTRIES, '\n$1.').split('\n'))
  const labels = lines.filter(isLabel)
  const lastPlace = sections.reduce((sum, { places }) => sum + places.size, 0) - 1
  const answers = new Map<number, string>()
  let [section, last, place] = [0, 0, -1]
  /** The last item of a list in an answer. */
  let listed = 0
  let isNamed = false
  let inOrder: string[] = []

  /** What is numbered behind them explains them, up to the next section. */
  function endOrder() {
    if (!isNamed && (labels.length > 1 || mayBeOne(inOrder.join('')))) return false

    const asked = isNamed ? [sections[section]] : sections.slice(section)
    const places = asked.flatMap(part => [...part.places.values()])
    const found = answersInOrder(inOrder, asked)
    found.forEach((answer, at) => answers.set(places[at], answer))
    inOrder = []

    const next = isNamed ? -1 : sections.findIndex(part => [...part.places.values()].includes(places[found.length]))
    if (next < 0) last = Infinity
    else section = next
    return isNamed || found.length > 0
  }

  function findPlace(number: number, isShort: boolean): number | undefined {
    const next = isNamed ? undefined : sections[section + 1]?.places
    const [first] = next?.keys() ?? []
    const goesOn = number > last && first > last && next?.has(number) && !sections[section].places.has(number)
    const isGiven = answers.has(sections[section].places.get(number)!)
    if (goesOn || (number <= last && (number === first || (isShort && isGiven && next?.has(number))))) [section, last] = [section + 1, 0]

    const found = sections[section].places.get(number)
    return number > last || (isShort && !answers.has(found!)) ? found : undefined // columns are read line by line
  }

  for (const line of lines) {
    const isInOrder = ONLY_ANSWERS.test(line)
    if (isInOrder && !last) {
      inOrder.push(line)
      continue
    }
    if ((inOrder.length && !endOrder()) || (isInOrder && answers.get(place)?.trim())) return undefined

    if (EXPLANATIONS.test(line) && (last === Infinity || place === lastPlace)) {
      [section, last, place, isNamed] = [0, 0, -1, false]
      continue
    }
    if (isLabel(line)) {
      const named = sectionNamed(line, labels, sections, ({ places }, at) => at >= section && ![...places.values()].some(known => answers.has(known)))
      isNamed = named >= 0
      if (isNamed) [section, last, place] = [named, 0, -1]
      continue
    }
    const isShort = ONE_ENTRY.test(line) || NUMBERED_ANSWER.test(line)
    const number = numberOf(line)
    const found = number ? findPlace(number, isShort) : undefined
    if (found !== undefined) {
      [last, place, listed] = [number, found, 0]
      const words = line.replace(/^\s*\d+./, '')
      const given = answers.get(place)?.trim()
      answers.set(place, given ? `${given}\n${cutBefore(words, ANALYSIS)[1] || `解析：${words}`}` : words)
      continue
    }
    if (isShort || (number > 1 && number !== listed + 1)) return undefined

    listed = number || listed
    answers.set(place, `${answers.get(place) ?? ''}\n${line}`)
  }
  if (inOrder.length && !endOrder()) return undefined

  answers.delete(-1)
  return answers
}

const OPTION = /(?:^|[^A-Za-z])A\s?[)）.．、:：\s]/i
const VERDICT_OPTION = /[AB]\s?[)）.．、:：\s]\s?(?:[对错√×]|正确|错误)/i
const ONLY_VERDICT = /^(?:[√✓✔×✗✘对错]|正确|错误)[;；。]?$/
const ONLY_LETTERS = /^[A-I]{2,}[;；。]?$/

/** A choice is answered with letters, and nothing else with several. One that isn't shows that the list means other questions. */
const mayAnswer = (answer: string, question: string) =>
  OPTION.test(question) ? !ONLY_VERDICT.test(answer) || VERDICT_OPTION.test(question) : !ONLY_LETTERS.test(answer)

/** Puts each answer of the list behind its question, and an empty one where there is none. */
export function withAnswers(text: string, list: string): string {
  const [heading] = list.split('\n', 1)
  const bare = (LIST_HEADING.test(heading.trim()) ? list.slice(heading.length) : list).replace(/^\s*答案：/, '').trim()
  const numbers = questionNumbers(text)
  if (!bare || !numbers.length) return text

  const found = answersIn(bare, sectionsOf(text, numbers))
  if (!found) return text
  if (!found.size) return `${text}\n${list}`

  const questions = numbers.map(({ index }, at) => cutBefore(text.slice(index, numbers[at + 1]?.index), SECTION_HEADING))
  const answers = questions.map((_, at) => found.get(at)?.trim() ?? '')
  if (!answers.every((answer, at) => mayAnswer(answer, questions[at][0]))) return text

  return text.slice(0, numbers[0].index) + questions.map(([question, nextHeading], at) =>
    `${question}\n${answers[at].search(ANSWER) === 0 ? '' : '答案：'}${answers[at]}\n${nextHeading}`).join('')
}
