import type { OutsideQuestion } from '@/api/ask'

const paragraph = (html: string) => `<p>${html}</p>`

function optionsHtml(groups: Record<string, string>[]) {
  return groups.flatMap((options, at) => [
    ...groups.length > 1 ? [`问题${at + 1}：`] : [],
    ...Object.entries(options).map(([letter, text]) => `${letter}.${text}`),
  ]).map(paragraph).join('')
}

/** The question, its answer and its explanation as HTML. If there is no answer, the explanation is returned as the answer. */
export function outsideTexts({ stTypeName, tigan, questionMap, answerArray, analysisArray }: OutsideQuestion) {
  const type = stTypeName ? `<span style="color:#c93400">【${stTypeName}】</span>` : ''
  const answers = (answerArray ?? []).map((pieces, at, all) => (all.length > 1 ? `答案${at + 1}：` : '') + pieces.join(''))
  const analyses = (analysisArray ?? []).map(pieces => pieces.join(''))
  const [answer, analysis] = [answers, analyses].map(texts => texts.filter(Boolean).map(paragraph).join(''))
  return {
    question: paragraph(`<b>${type}${tigan ?? ''}</b>`) + optionsHtml(questionMap ?? []),
    answer: answer || analysis,
    analysis: answer && analysis,
  }
}
