/** What several questions of a document share, such as a patient's history above "2." and "3.", is given to each of them. */
import { ANSWER, cutBefore } from '@/api/readQuestions'

/** Such as "（2～3题共用题干）", with the lines below it. */
const SHARED = /^[^\S\n]*[(（【]?第?([1-9]\d*)[^\S\n]*[-~～—–－至、][^\S\n]*([1-9]\d*)[^\S\n]*题?[^\S\n]*共用(?:题干|病例|病历|材料|(备选答案|备选项|选项)).*\n([^]*)/m
const NUMBER = /^\s*([1-9]\d*)[.．、|]/

export function withSharedParts(text: string): string {
  let [first, last, stem, options] = [0, 0, '', '']

  return text.split(/^(?=[^\S\n]*[1-9]\d*[.．、|])/m).map((piece) => {
    const [question, announced] = cutBefore(piece, SHARED)
    const [marker = '', number] = question.match(NUMBER) ?? []
    const [words, answer] = cutBefore(question.slice(marker.length), ANSWER)
    const isMeant = Number(number) >= first && Number(number) <= last
    const whole = isMeant ? `${marker}${stem}${words}\n${options}${answer}` : question

    const [, from, to, areOptions, shared] = announced.match(SHARED) ?? []
    if (from) [first, last, stem, options] = [Number(from), Number(to), areOptions ? '' : shared, areOptions ? shared : '']
    return whole
  }).join('')
}
