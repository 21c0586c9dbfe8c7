/*
 * Fixes how loosely `isRightAnswer` compares two texts. The first table holds pairs that must
 * match, the second similar pairs that must not. Both run through `compared`, so a pair's order
 * must not matter.
 */
import { expect, it } from 'vitest'
import { isRightAnswer } from './question'

/**
 * Asks in both orders, so a rule applied to only one argument shows up as a mixed result.
 */
const compared = (one: string, other: string) => [isRightAnswer([one], [other]), isRightAnswer([other], [one])]

it.each([
  ['安全第一、预防为主、综合治理', '安全第一、预防为主、综合治理。'],
  ['防火、防盗；防潮', '防火，防盗, 防潮'],
  ['≥5 kg', '≥5kg'],
  ['《民法典》 第 1043 条', '《民法典》第1043条'],
  ['因为……所以……', '因为 …… 所以 ……'],
  ['马克 · 吐温——小说家', '马克·吐温 —— 小说家'],
  ['他说"好的".', '他说“好的”。'],
  ['“2020 年”', '"2020年"'],
  ['② ①③', '②①③'],
  ['100 ℃', '100℃'],
  ['SO₄²⁻', 'SO42-'],
  ['20 m²', '20m2'],
  ['20㎡', '20 m²'],
  ['９５％', '95 %'],
  ['￥1,200', '¥1，200'],
  ['3：1', '3:1'],
  ['1:5-7', '1∶5—7'],
  ['-5%-7%', '−5% ～ 7%'],
  ['（3，－4）', '(3, -4)'],
  ['y = 2x - 1', 'y=2x-1'],
  ['a＜b', 'a < b'],
  ['Yes，I don’t', 'Yes, I don\'t.'],
  ['TCP/IP 协议', 'TCP/IP协议'],
  ['print（“a”，end = “ ”）', 'print("a", end=" ")'],
  ['take  part\u00A0in ', 'take part in'],
])('"%s" is the same answer as "%s"', (given, right) => {
  expect(compared(given, right)).toEqual([true, true])
})

// Limits of the leniency above: "20 m²" equals "20m2", but "10³" must differ from "103", which is
// another number. Likewise, the space in "100 ℃" is ignored, while the one in "1 000" counts.
it.each([
  ['1.5', '15'],
  ['-1', '1'],
  ['1 000', '1000'],
  ['1 1/2', '11/2'],
  ['10³', '103'],
  ['x²', 'x2'],
  ['5%', '5‰'],
  ['x>y', 'x<y'],
  ['(0,1)', '[0,1]'],
  ['甲、乙', '甲乙'],
  ['、', '，'],
  ['a;b', 'a,b'],
  ['usb', 'USB'],
  ['a part', 'apart'],
  ['well-known', 'well known'],
  ['ls -l', 'ls-l'],
  ['head -n 5 a', 'head -n 5a'],
  ['cd ..', 'cd .'],
  ['split(" ")', 'split("")'],
  ['printf("%d %d")', 'printf("%d%d")'],
  ['split(\', \')', 'split(\',\')'],
  ['echo "a" "b"', 'echo "a""b"'],
  ['git add .', 'git add'],
  ['', '.'],
])('"%s" is another answer than "%s"', (given, right) => {
  expect(compared(given, right)).toEqual([false, false])
})
