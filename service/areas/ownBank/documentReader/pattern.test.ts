import { expect, it } from 'vitest'
import { inAnyCase, pattern } from './pattern'

const NAME = pattern`甲|乙`

it.each<[string, RegExp, string[], string[]]>([
  ['"（", "：", "√" and "□" in all of their forms', pattern`^（√）：□$`, ['（√）：□', '(✓):○'], ['【√】：□']],
  ['a sign behind "\\" only as it is written', pattern`^\（1\）$`, ['（1）'], ['(1)']],
  ['all forms of a sign in a set, unless it stands behind "\\"', pattern`^[【\（]$`, ['【', '[', '（'], ['(']],
  ['one space or none', pattern`^第 1$`, ['第1', '第 1', '第\t1'], ['第  1', '第\n1']],
  ['several spaces', pattern`^甲 {2,}乙 *$`, ['甲  乙', '甲 \t乙  '], ['甲 乙', '甲 \n乙']],
  ['a space behind "\\"', pattern`^a\ b$`, ['a b'], ['ab', 'a\nb']],
  ['several words in a group', pattern`^(单|多)选$`, ['单选', '多选'], ['单']],
  ['a pattern in another one', pattern`^${NAME}方$`, ['甲方', '乙方'], ['甲', '方']],
  ['a pattern on several lines', pattern`
    ^甲
    乙$`, ['甲乙'], ['甲\n乙']],
  ['small letters for capital letters', inAnyCase(pattern`^Part`), ['part', 'PART'], ['art']],
])('finds %s', (_, found, fitting, others) => {
  expect([...fitting, ...others].filter(text => found.test(text))).toEqual(fitting)
})

it('keeps only the text of a group with a name', () => {
  expect('第3题'.match(pattern`(第)(?<number>\d)`)).toMatchObject({ length: 2, groups: { number: '3' } })
})
