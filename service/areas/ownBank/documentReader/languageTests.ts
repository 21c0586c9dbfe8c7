/** Keeps parts of language tests together: transcripts and writing tasks. */
import { isHeadingLine } from './followingLines'
import type { Line } from './lineTypes'
import { asText } from './lineTypes'
import { pattern } from './pattern'

const TRANSCRIPT = pattern`^【?(听力|录音)(部分|测试)?(原文|材料|文字?稿|录音稿)`

/** Makes text of the headings in the transcript of a listening test, because no questions stand below them: "Text 1". */
export function withTranscripts(lines: Line[]): Line[] {
  let isTranscript = false
  return lines.map((line) => {
    const { kind, written } = line
    isTranscript = TRANSCRIPT.test(written) || (isTranscript && (kind === 'text' || kind === 'case'))
    return isTranscript && kind === 'case' ? asText(written) : line
  })
}

/** The end of "第二节 书面表达（满分25分）". */
const WRITING = pattern`(书面表达|写作|续写|习作|作文|短文改错)题? (（[^（）]*）)?：?$`
/** "注意：" and "内容包括：", also with the first point behind them. */
const ABOVE_POINTS = pattern`(注意(事项)?|要求|内容|要点|包括|如下|提示|说明)：( （?1[．、）].*)?$`

/** Makes text of the numbers below "注意：" in a writing task, because they are no questions. */
export function withWritingTasks(lines: Line[]): Line[] {
  let isTask = false
  let arePoints = false
  return lines.map((line) => {
    const { kind, number, written } = line
    if (kind === 'answers' || isHeadingLine(line)) [isTask, arePoints] = [kind !== 'answers' && WRITING.test(written), false]
    else if (number && !arePoints) isTask = false
    else arePoints ||= isTask && ABOVE_POINTS.test(written)
    return arePoints && number ? asText(written) : line
  })
}
