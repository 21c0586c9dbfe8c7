/** What several questions of a document share, such as a patient's history above "2." and "3.", is given to each of them. */
import { ANSWER, cutBefore } from '@/api/readQuestions'
import { CASE_HEADING, SECTION_HEADING } from './headings'

/** Such as "（2～3题共用题干）", with the lines below it. */
const SHARED = /^[^\S\n]*[(（【]?第?([1-9]\d*)[^\S\n]*[-~～—–－至、][^\S\n]*([1-9]\d*)[^\S\n]*题?[^\S\n]*共用(?:题干|病例|病历|材料|(备选答案|备选项|选项)).*\n([^]*)/m
/** What is longer is no part of a question. */
const LONGEST_PART = 10_000
const NUMBER = /^\s*([1-9]\d*)[.．、|]/
const QUESTIONS_FOLLOW = /[【[]?问题[】\]]?[:：]?\s*$/

export function withSharedParts(text: string): string {
  let [first, last, stem, options] = [0, 0, '', '']

  return text.split(/^(?=[^\S\n]*[1-9]\d*[.．、|])/m).map((piece) => {
    const [beforeCase, itsCase] = cutBefore(piece, CASE_HEADING)
    const [question, announced] = itsCase ? [beforeCase, ''] : cutBefore(piece, SHARED)
    const [marker = '', number] = question.match(NUMBER) ?? []
    const [words, answer] = cutBefore(question.slice(marker.length), ANSWER)
    const isMeant = Number(number) >= first && Number(number) <= last && stem.length + options.length < LONGEST_PART
    const whole = isMeant ? `${marker}${stem}${words}\n${options}${answer}` : question

    const [, from, to, areOptions, shared] = announced.match(SHARED) ?? []
    if (from) [first, last, stem, options] = [Number(from), Number(to), areOptions ? '' : shared, areOptions ? shared : '']
    else if (itsCase) [first, last, stem, options] = [1, Infinity, itsCase.replace(CASE_HEADING, '').replace(QUESTIONS_FOLLOW, ''), '']
    else if (question.search(SECTION_HEADING) >= 0) last = 0
    return whole
  }).join('')
}
