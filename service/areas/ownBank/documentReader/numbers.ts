/** Finds the number at the beginning of a question. */
import { inAnyCase, pattern } from './pattern'
import { CHINESE_NUMBER, LABEL_TYPE } from './words'

const VALUE = pattern`(?<value>[1-9]\d{0,5})`

/** The ways to number questions. For a new way, add a row. A document uses one way for its questions, and others for lists inside them. */
export const WAYS: Record<string, RegExp> = {
  '01.甲': pattern`^(?!20\d\d．\d{1,2}．)0*${VALUE} ([．、|。]|[，：](?!\d))`,
  '第1题：甲': pattern`^【?(第|(?=\d+号)) 0?${VALUE} 号?[题问]】?[．、：]?`,
  '第一题：甲': pattern`^【?(第${CHINESE_NUMBER}题|(问题|情景|场景)${CHINESE_NUMBER}(?=[】：、\s]))】?[．、：]?`,
  '题目1：甲': pattern`^【?([例错试习考]?题目?|例|练习) (\d{1,2}[-—])?${VALUE}([】．、：\s]|$)`,
  '问题1：甲': pattern`^【?([提问]问|问题) ${VALUE}([】．、：\s]|$)`,
  'Question 1: 甲': inAnyCase(pattern`^(Question|No．?|Q．?(?= \d{1,3}[．：、\s])) ${VALUE}(\ of\ \d+)? [．：、]?`),
  '（1）甲': pattern`^（${VALUE}）[．、]?`,
  '1）甲': pattern`^${VALUE} ）`,
  '【1】甲': pattern`^【${VALUE}】`,
  '<1>甲': pattern`^[<〈]${VALUE}[>〉] [．、]?`,
  '问：甲': pattern`^((问|题目)：|\【问\】)`,
  '◆甲': /^[◆◇●■▲※]/,
  '【例题1·单选题】甲': pattern`^【(典?例题?|变式(训练)?|真题|练习?) (\d{1,2}[-—])?${VALUE}[^】]{0,9}】`,
  '【单选题】甲': pattern`^(?!【案例】)【(例题? ·?)?${LABEL_TYPE}题?】(?![：\s]*(（?\d{1,3} [-—．、）]|$))`,
}
const MARKERS = Object.entries(WAYS)

/** The ways that often number the questions of a case: "（1）诊断" below "2.某患者". */
export const INNER_WAYS = new Set(['（1）甲', '1）甲', '【1】甲', '<1>甲', '问题1：甲'])

/** The beginning of a possible decimal, such as "37.5度", but not of "1.2024年" or "1.1.甲". */
const DECIMAL = pattern`^\d+．\d(?!\d{3}年|[．、]\D)`

export interface WrittenNumber {
  /** The example of the row in `WAYS`. */
  way: string
  /** NaN for "问：", "◆", "【单选题】" and "第一题：". `outline.ts` then counts the questions. */
  value: number
  isDecimal: boolean
  /** The text after the number. */
  text: string
}

export function numberOf(line: string): WrittenNumber | undefined {
  for (const [way, marker] of MARKERS) {
    const found = line.match(marker)
    if (found) return { way, value: Number(found.groups?.value), isDecimal: DECIMAL.test(line), text: line.slice(found[0].length).trimStart() }
  }
}
