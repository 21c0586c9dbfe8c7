/** Where a document asks, and where it lists the answers. */
import { ANALYSIS, hasAnswer, questionNumbers } from '@/api/readQuestions'
import { answersFor, ONE_ENTRY, ONLY_ANSWERS, SHORT_ENTRIES, TWO_ENTRIES } from './answerEntries'
import { headingOf, isLabel, kindOf, LIST_HEADING } from './headings'

/** Such as "答案：ABBAB". */
const ANSWERS_IN_LINE = /^\s*答案：(.+)$/

/** As a line of a question or of an answer begins. */
const NUMBERED = /^\s*[(（第]?([1-9]\d*)\s?[题.．、|)）]/
const FIRST_NUMBER = /^\s*1\s?[.．、|)）]/
const FIRST_OPTION = /^\s*[(（]?A[)）.．、:：]/
const ASKS = /[?？]|_{2,}|[(（]\s*[)）]/
const numberOf = (line: string) => Number(line.match(NUMBERED)?.[1])
const isAnswer = (line: string) => hasAnswer(line) || ANALYSIS.test(line) || ONE_ENTRY.test(line)

/** Such as a case that lists what it asks: its answer stands in place. */
const areOne = (questions: string[]) => questionNumbers([...questions, '答案：'].join('\n')).length === 1

interface DocumentPart {
  questions: string[]
  /** The lines of the list that answers them; none where each question has its answer with it. */
  answers: string[]
}

/** Each chapter may have its answers behind it. An entry with options of its own is a question again. */
export function partsOf(text: string): DocumentPart[] {
  const lines = text.split('\n').filter(line => line.trim())
  const parts: DocumentPart[] = []
  const headings = new Set<string>()
  /** So many questions, up to this number. */
  let [unanswered, lastNumber] = [0, 0]
  /** Where the last line of the list stands that may be a question again. */
  let lastEntry = 0
  /** Where a list has begun to count anew, and how many lines it has numbered since. */
  let [anew, countedAnew] = [0, 0]

  function addQuestionLine(line: string) {
    const heading = headingOf(line)
    if (heading) headings.add(heading)
    const isHeading = unanswered > 1 && LIST_HEADING.test(line.trim())
    parts.at(-1)!.questions.push(isHeading ? '答案：' : line)
    if (isHeading || hasAnswer(line)) unanswered = -Infinity
    else if (NUMBERED.test(line)) [unanswered, lastNumber] = [unanswered + 1, numberOf(line)]
  }

  function openPart(questions: string[]) {
    parts.push({ questions: [], answers: [] })
    headings.clear()
    unanswered = 0
    lastEntry = 0
    countedAnew = 0
    questions.forEach(addQuestionLine)
  }

  const fits = (answers: string) => ONLY_ANSWERS.test(answers) && !!answersFor(unanswered, answers)

  function beginsList(line: string) {
    if (unanswered < 2) return false

    const [, inLine = ''] = line.match(ANSWERS_IN_LINE) ?? []
    const isLong = LIST_HEADING.test(line.trim()) || questionNumbers(inLine).length === unanswered
    return TWO_ENTRIES.test(line) || fits(inLine) || (isLong && !areOne(parts.at(-1)!.questions))
  }

  function addAnswerLine(line: string, next = '') {
    const { answers } = parts.at(-1)!
    const isEntry = NUMBERED.test(line) && !isAnswer(line)
    const goesOn = isEntry && unanswered <= 0 && (numberOf(line) === lastNumber + 1 || ASKS.test(line))
    const question = goesOn ? (countedAnew && anew) || answers.length : FIRST_OPTION.test(line) && lastEntry
    if (question) {
      const begin = headingOf(answers[question - 1]) ? question - 1 : question
      return openPart([...answers.splice(begin), line])
    }
    if (countedAnew > 1 && LIST_HEADING.test(line.trim())) {
      openPart(answers.splice(anew))
      return addLine(line)
    }
    const heading = headingOf(line)
    const isLabelOfAnswers = ONE_ENTRY.test(next) || ONLY_ANSWERS.test(next)
    if (heading && !isLabelOfAnswers && !headings.has(heading) && [...headings].some(known => kindOf(known) === kindOf(heading))) return openPart([line])

    if (isEntry) lastEntry = answers.length
    else if (isAnswer(line)) [lastEntry, countedAnew] = [0, 0]
    if (isEntry && FIRST_NUMBER.test(line)) [anew, countedAnew] = [answers.length, 1]
    else if (isEntry) countedAnew += Number(countedAnew > 0)
    unanswered -= fits(line.replace(/^\s*答案：/, '')) ? unanswered : line.match(SHORT_ENTRIES)?.length ?? 0
    answers.push(line)
  }

  function addLine(line: string, next?: string) {
    if (parts.at(-1)!.answers.length || beginsList(line)) addAnswerLine(line, next)
    else if (unanswered < 0 && headingOf(line)) openPart([line])
    else addQuestionLine(line)
  }

  openPart([])
  lines.forEach((line, at) => addLine(line, lines.slice(at + 1, at + 3).find(next => !isLabel(next))))
  return parts
}
