// @vitest-environment node
import { expect, it } from 'vitest'
import { textOf } from '../question/forms'
import { findQuestions, termsOf } from './findQuestions'

const firstHit = (...texts: string[]) => {
  const [question] = findQuestions(texts)
  return question && textOf(question.stem)
}

const SMALLEST_UNIT = '根据《建筑工程施工质量验收统一标准》，工程施工质量验收的最小单位是（ ）。'
const HARDENED = '某批HRB400E钢筋的实测抗拉强度为570MPa，实测屈服强度为440MPa。关于该批钢筋抗震性能指标的说法，正确的是（ ）。'

it.each([
  ['its full text', SMALLEST_UNIT, SMALLEST_UNIT],
  ['its first half', '根据《建筑工程施工质量验收统一标准》', SMALLEST_UNIT],
  ['a part from its middle', '施工质量验收的最小', SMALLEST_UNIT],
  ['a text with typing errors', '根剧建筑工程施工质量验收统一标准，工程施工质量验的最小单为是', SMALLEST_UNIT],
  ['a text that is only half remembered', '质量验收最小的单位是哪个', SMALLEST_UNIT],
  ['a text with other signs and blanks', '根据 "建筑工程 施工质量 验收统一标准" , 工程施工质量验收的最小单位是____', SMALLEST_UNIT],
  ['a text in wide and small letters', '某批ｈｒｂ４００ｅ钢筋，实测屈服强度为４４０ｍｐａ', HARDENED],
  ['one of its options', '关键工作是总时差最小的工作', '关于网络计划中关键工作的说法，正确的是（ ）。'],
  ['a message that contains it', `昨晚在图书馆复习到很晚，回家后打开手机一看，这道题想了半个多小时还是不会，麻烦大家帮忙看一下，谢谢！${SMALLEST_UNIT}我选的答案说不对，老师到现在也没有回复我`, SMALLEST_UNIT],
  ['English words', 'bid qod qn什么意思', '医嘱中给药时间的外文缩写'],
  ['its topic', '会计要素包括哪些', '属于企业所有者权益的有'],
  ['its answer', '什么叫最近发展区', '维果茨基把儿童现有的独立解决问题的水平'],
  ['words that the analysis of another question explains', '建设工程的保修期从哪天起算', '建设工程的保修期自（ ）之日起计算。'],
  ['words that another question has as an option', '空气栓塞什么体位', '患者输液时发生空气栓塞，应立即将其安置为（ ）。'],
  ['words that many questions contain', '双代号网络图中，不消耗时间的工作', '双代号网络图中，既不消耗时间也不消耗资源、只表示前后工作之间逻辑关系的工作称为______。'],
])('finds a question by %s', (_, text, stem) => {
  expect(firstHit(text)).toContain(stem)
})

it.each(['今天天气怎么样，明天去哪里玩', '世界上最高的山峰是哪一座', '怎样才能瘦十斤', '手机充不进去电怎么办', 'how are you today', 'asdfghjkl', '1 2 3 4 5 6', '？？？……', ''])('finds nothing for "%s"', (text) => {
  expect(findQuestions([text])).toEqual([])
})

it.each(['80 000元', '80,000元', '８０，０００元'])('treats %s as 80000元', (text) => {
  expect(termsOf(text)).toEqual(termsOf('80000元'))
})

it('combines the texts of a photo: the lines of one question, or several questions', () => {
  expect(firstHit('单选题', 'A.单位工程', 'B.分部工程', '施工质量验收的最小单位', 'C.分项工程', 'D.检验批')).toBe(SMALLEST_UNIT)

  const found = findQuestions([SMALLEST_UNIT, HARDENED, '借贷记账法的记账规则是什么']).map(({ stem }) => textOf(stem))
  expect(found).toEqual(expect.arrayContaining([SMALLEST_UNIT, HARDENED]))
})
