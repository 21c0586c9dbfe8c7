/** Reads exams that only show the answers of a user, with their scores. */
import { pattern } from './pattern'
import { ANSWER_MARK, SHORT_ANSWER } from './words'

/** The answer of the user, with its score: "我的答案：C 得分：10.0分". */
const SCORED_ANSWER = new RegExp(pattern`
  ^([您你我]|考生|学员|学生)的?答案： (?<answer>(?!.*答案)\S.*?)(\n(?=[\d.]+分)|\n?([本此]题|实际)?得分： )(?<score>\d{1,3}(\.\d+)?)分?$(?!\n\W{0,3}(${ANSWER_MARK}|(正确|参考|标准)答案|故选))`, 'gm')

/** The points of a question: "(多选题, 10.0分)". */
const POINTS = new RegExp(pattern`^.{0,30}[（，\s]\s?(?<points>\d{1,3}(\.\d+)?)分）`, 'gm')
const ONE_SIGN = pattern`^${SHORT_ANSWER}$`

/** The types of questions. In front of an answer, the last one is its own. */
const TYPES = /单[选项]|多[选项]|不定项|判断/g

/** Takes the user's answer for the right one if it has all points. For a single letter or verdict, any points are all, but not in a 多选题. */
export function withScoredAnswers(text: string): string {
  const highest = Math.max(...Array.from(text.matchAll(SCORED_ANSWER), ({ groups }) => Number(groups!.score)))
  return text.replace(SCORED_ANSWER, (line, answer: string, score: string, at: number) => {
    const above = text.slice(Math.max(0, at - 1000), at)
    const points = Array.from(above.matchAll(POINTS), ({ groups }) => Number(groups!.points)).at(-1)
    const mayHaveSeveral = /多|不定/.test(above.match(TYPES)?.at(-1) ?? '')
    const isWhole = (ONE_SIGN.test(answer) && !mayHaveSeveral) || Number(score) >= (points ?? highest)
    return Number(score) > 0 && isWhole ? `答案：${answer}` : line
  })
}
