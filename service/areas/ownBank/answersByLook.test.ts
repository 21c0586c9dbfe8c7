import { expect, it } from 'vitest'
import type { Look } from '../../documents/wordLooks'
import { questionsIn } from './documentQuestions'
import { mark } from './optionLooks'

const LOOKS: [RegExp, Look[]][] = [[/<(.*?)>/g, ['red']], [/\((.*?)\)/g, ['green']], [/\{(.*?)\}/g, ['bold']], [/«(.*?)»/g, ['bold', 'red']], [/_(.*?)_/g, ['underlined']], [/#(.*?)#/g, ['heading']]]

/** The answers to questions whose texts have these looks. "-" stands for no answer. */
function answersIn(...lines: string[]) {
  const text = LOOKS.reduce((whole, [pattern, looks]) => whole.replace(pattern, (_, words) => mark(words, looks)), lines.join('\n'))
  return questionsIn({ text, tables: [] }).map(({ strAnswerList }) => strAnswerList?.join('') ?? '-').join(' ')
}

it.each([
  ['options on lines, with or without their letters', ['1.甲', 'A.一', '<B.二>', 'C.三', '2.乙', 'A.<四>', 'B.五', 'C.六'], 'B A'],
  ['several options in one text, and one option in several', ['1.甲', 'A.一  <B.二  C.三>  D.四', '2.乙', 'A.<五><六>  B.七'], 'BC A'],
  ['underlined options', ['1.甲', 'a.一 _b.二_ c.三', '2.乙', 'A.一 _B.二_'], 'B B'],
  ['bold questions, of which the right options are also red', ['{1.甲}', '{A.一}', '«B.二»', '{2.乙}', '{A.一}', '«B.二»'], 'B B'],
  ['remarks of web sites inside the options', ['1.甲[来源:丙]', 'A.一', '<B.二[来源:>丙]', '2.乙', 'A.一[来源:丙]', '<B.二>'], 'B B'],
  ['questions about signs and mistakes', ['1.关于交通标志，错误的是', 'A.一', '<B.二>', '2.乙', '<A.三>', 'B.四'], 'B A'],
  ['a different look for each question', ['1.甲', '<A.一>', 'B.二', '2.乙', 'A.一', '{B.二}', '3.丙', 'A.一', '_B.二_'], 'A B B'],
  ['judgements', ['1.甲。', '对　　<错>', '2.乙。\t_正确_ / 错误', '3.丙。', '<对>', '错'], 'N Y Y'],
  ['red letters, and red options among green ones', ['1.甲', '(A.一)', '<B.>二', '(C.三)', '2.乙', '<A.四>', '(B.五)', '(C.六)'], 'B A'],
  ['questions of which one has several answers', ['1.甲', '<A.一>', '<B.二>', 'C.三', '2.乙', 'A.四', '<B.五>', 'C.六'], 'AB B'],
  ['coloured lines below the questions, also if they have numbers', ['1.什么是甲？', '<甲包括：>', '<1.一>', '2.简述乙。', '<答：1.二>', '<2.三>', '3.什么是丙？'], '甲包括：\n1.一 1.二\n2.三 -'],
  ['a coloured list', ['1.什么是甲？', '2.什么是乙？', '<答案：>', '<1.一>', '<2.二>'], '一 二'],
  ['coloured words behind the questions', ['1.什么是甲？<一>', '2.简述乙。<二>', '3.什么是丙？<（重点）>', '4.1+2=<3>'], '一 二 - 3'],
  ['marked lines below coloured remarks and sentences', ['1.甲是？<必考>', 'A.一', 'B.二', '答案：A', '2.改写句子。', '<小草是绿色的。>', '答案：三'], 'A 三'],
  ['coloured words of a 填空题', ['一、填空题', '1.甲是<一>，丙（<二>）', '2.丁<三>', '3.<戊>是（ ）'], '一二 三 -'],
  ['answers to some questions, which agree', ['1.甲', 'A.一', '<B.二>', '答案：B', '2.乙', '<A.一>', 'B.二', '3.丙', 'A.一', '<B.二>'], 'B A B'],
])('finds the answers in %s', (_, lines, answers) => {
  expect(answersIn(...lines)).toBe(answers)
})

it.each([
  ['only first options stand out', ['{1.甲}', '{A.一}', 'B.二', '{2.乙}', '{A.三}', 'B.四'], '- -'],
  ['all options of a question stand out', ['1.甲', '<A.一>', '<B.二>', '2.乙', '<A.三>', '<B.四>'], '- -'],
  ['only the letters stand out', ['1.甲', '{A.}一', '{B.}二', '2.乙', '{A.}三', '{B.}四'], '- -'],
  ['fewer than half of the questions have such options', ['1.甲', 'A.一', '<B.二>', '2.乙', 'A.三', 'B.四', '3.丙', 'A.五', 'B.六'], '- - -'],
  ['the important words of the options stand out', ['1.甲', 'A.{一}二', 'B.{三}', '2.乙', 'A.四{五}', 'B.{六}七'], '- -'],
  ['another answer disagrees', ['1.甲', 'A.一', '<B.二>', '答案：A', '2.乙', 'A.三', '<B.四>'], 'A -'],
  ['the explanations call these options wrong', ['1.甲', 'A.一', '<B.二>', '解析：B项错误', '2.乙', 'A.三', '<B.四>'], '- -'],
  ['the document says that they are wrong', ['标红的是易错选项', '1.甲', 'A.一', '<B.二>', '2.乙', 'A.三', '<B.四>'], '- -'],
  ['options are headings', ['1.甲', 'A.一', '#B.二#', '2.乙', 'A.三', '#B.四#'], '- -'],
  ['coloured lines are headings or remarks', ['1.什么是甲？', '2.什么是乙？', '<用电>', '3.什么是丙？', '<（重点）>', '4.什么是丁？', '<用火>', '5.什么是戊？'], '- - - - -'],
  ['coloured words behind a colon say what the question is about', ['1.名词解释：<甲>', '2.计算：<1+2>'], '- -'],
  ['some of the questions are coloured', ['1.什么是甲？', '<2.什么是乙？>', '3.什么是丙？', '<4.什么是丁？>', '5.什么是戊？'], '- - - - -'],
  ['two looks disagree', ['1.甲', 'A.一', '<B.二>', '(C.三)', 'D.四', '2.乙', '<A.五>', 'B.六', '(C.七)', 'D.八'], '- -'],
])('finds no answers if %s', (_, lines, answers) => {
  expect(answersIn(...lines)).toBe(answers)
})
