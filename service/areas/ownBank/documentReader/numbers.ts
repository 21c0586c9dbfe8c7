import { LABEL_TYPE } from './lineKinds'

/** The ways to number questions. For a new way, add a row. A document uses one way for its questions, and others for lists inside them. */
export const WAYS: { example: string, marker: RegExp }[] = [
  { example: '01.甲', marker: /^(?!20\d\d[.．]\d{1,2}[.．])0*([1-9]\d{0,5})\s?(?:[.．、|。]|[,，:：](?!\d))/ },
  { example: '第1题：甲', marker: /^[【[]?(?:第|(?=\d+号))\s?0?([1-9]\d{0,5})\s?号?[题问][】\]]?[.．、:：]?/ },
  { example: '第一题：甲', marker: /^[【[]?(第[一二三四五六七八九十]{1,3}题|(?:问题|情景|场景)[一二三四五六七八九十]{1,3}(?=[】\]:：、\s]))[】\]]?[.．、:：]?/ },
  { example: '题目1：甲', marker: /^[【[]?(?:[例错试习考]?题目?|问题|例|练习)\s?(?:\d{1,2}[-—])?([1-9]\d{0,5})(?:[】\].．、:：\s]|$)/ },
  { example: 'Question 1: 甲', marker: /^(?:Question|No\.?|Q\.?(?=\s?\d{1,3}[.．:：、\s]))\s?([1-9]\d{0,3})(?: of \d+)?\s?[.．:：、]?/i },
  { example: '（1）甲', marker: /^[(（]([1-9]\d{0,5})[)）][.．、]?/ },
  { example: '1）甲', marker: /^([1-9]\d{0,5})\s?[)）]/ },
  { example: '【1】甲', marker: /^[【[]([1-9]\d{0,5})[】\]]/ },
  { example: '问：甲', marker: /^((?:问|题目)[:：]|【问】)/ },
  { example: '◆甲', marker: /^([◆◇●■▲※])/ },
  { example: '【例题1·单选题】甲', marker: /^[【[](?:典?例题?|变式(?:训练)?|真题|练习?)\s?(?:\d{1,2}[-—])?([1-9]\d{0,3})[^】\]]{0,9}[】\]]/ },
  { example: '【单选题】甲', marker: new RegExp(`^([【[](?:例题?\\s?·?)?(?:${LABEL_TYPE.source})题?[】\\]])(?![:：\\s]*(?:[(（]?\\d{1,3}\\s?[-—.．、)）]|$))`) },
]

/** The beginning of a possible decimal, such as "37.5度", but not of "1.2024年" or "1.1.甲". */
const DECIMAL = /^\d+[.．]\d(?!\d{3}年|[.．、]\D)/

export interface WrittenNumber {
  /** The `example` of the row in `WAYS`. */
  way: string
  /** NaN for "问：", "【单选题】" and "第一题：". `walk.ts` then counts the questions. */
  value: number
  isDecimal: boolean
  /** The text after the number. */
  text: string
}

export function numberOf(line: string): WrittenNumber | undefined {
  for (const { example, marker } of WAYS) {
    const found = line.match(marker)
    if (found) return { way: example, value: Number(found[1]), isDecimal: DECIMAL.test(line), text: line.slice(found[0].length).trimStart() }
  }
}
