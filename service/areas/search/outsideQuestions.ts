import type { OutsideQuestion } from '@/api/ask'
import { OUTSIDE_QUESTION } from '@/api/ask'
import { traitsOf } from '@/api/question'
import { pointPath, questionById } from '../../content/pool'
import { refuse, routes } from '../../http/answer'

/** Questions of the outside service. It has no login, so it sends only questions that everybody may practise. */
routes.get(`/outside${OUTSIDE_QUESTION}`, (c) => {
  const question = questionById(c.req.query('stId') ?? 0)
  if (!question || !pointPath(question.pointId).at(-1)?.isFree) return refuse('NO_QUESTION', '题目不存在')

  const { id, type, material = '', stem, optionGroups, answers, analysis } = question
  const shiti: OutsideQuestion = {
    id,
    stTypeName: traitsOf(type).name,
    tigan: material + stem,
    questionMap: optionGroups,
    answerArray: answers.map(answer => [answer]),
    analysisArray: [[analysis]],
  }
  return c.json({ resultCode: 'SUCCESS', model: { shiti } })
})
