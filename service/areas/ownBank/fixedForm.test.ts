/*
 * Checks that questions are recognised however people number them, mark their options and give
 * their answers. One small set of questions is written out in many habits, and each text must be
 * read back as the same set. Further tests send such lines through Word and Excel files, and cover
 * answers in unusual places, parts shared by several questions, and sheets with their own columns.
 */
import { expect, it } from 'vitest'
import { wordDocument, workbook } from '../../documents/writeDocument'
import { documentQuestions, questionsIn } from './documentQuestions'

/**
 * Both the source of the texts and the expected result. The words hold traps: "A、B" opens a title
 * like an option, "5.2" looks like a number with its point, and "D.Watson" and "A、D" look like
 * markers inside options.
 */
const QUESTIONS = [
  { title: 'A、B两地相距5.2公里，谁先到？', option: { A: '甲', B: '乙', C: 'James D.Watson', D: '维生素A、D' }, strAnswerList: ['B'] },
  { title: '下列哪些是直辖市？', option: { A: '北京', B: '上海', C: '广州' }, strAnswerList: ['A', 'B'] },
  { title: '黄河最长。', questionType: 2, strAnswerList: ['N'] },
]

/**
 * What a habit leaves out takes the default in written, so a row in the table below names just
 * what differs.
 */
interface Habit {
  number?: string
  /** The marker of the first option. */
  option?: string
  /** Stands between the options. */
  gap?: string
  answer?: string
  /**
   * Replaces the B of the answer for the third question only, the one without options.
   */
  verdict?: string
  /** In place of an answer behind each question. */
  list?: string
}

/**
 * Shifts the first A of a marker and keeps its form: at place 2, "（A）" becomes "（C）", "a." becomes
 * "c." and the wide "Ａ．" becomes "Ｃ．".
 */
const letterAt = (marker: string, place: number) => marker.replace(/[aAＡ]/, first => String.fromCharCode(first.charCodeAt(0) + place))

/** The same questions as different people write them. */
const written = ({ number = '1.', option = 'A、', gap = '\n', answer = '答案：B', verdict = '错', list = '' }: Habit) =>
  [...QUESTIONS.map(({ title, option: options = {}, strAnswerList }, at) => [
    number.replace(/[1１]/, first => String.fromCharCode(first.charCodeAt(0) + at)) + title,
    Object.values(options).map((text, place) => letterAt(option, place) + text).join(gap),
    list ? '' : answer.replace('B', at === 2 ? verdict : strAnswerList.join('')),
  ].join('\n')), list].join('\n')

// Nearly every row changes one habit alone, so a failure points to its cause; the last one
// combines several. With a list, the lines behind the questions stay empty and the answers stand
// only at the end.
it.each<Habit>([
  ...['1、', '1)', '1）', '（1）', '(1)', '１．', '第1题', '第1题：', ' 1 . '].map(number => ({ number })),
  ...['A）', 'A)', '(A)', '（A）', 'A：', 'Ａ．', 'a.', 'A . '].map(option => ({ option })),
  ...['A)', '(A)', 'A.', 'A：'].map(option => ({ option, gap: ' ' })),
  ...['答案 B', '答 案：B', '答案为：B', '答案是B', '[答案]B', '【答案】B', '标准答案：B', '答：B', '解析：略\n答案：B', '本题正确答案为：B', '答案及解析：B。见教材', '您的答案：A  正确答案：B', 'Answer: B'].map(answer => ({ answer })),
  ...['×', '错误', '（×）', '错。应为长江'].map(verdict => ({ verdict })),
  ...[
    '参考答案\n1.B 2.AB 3.×',
    '参考答案：\n1、B\n2、AB\n3、错',
    '参考答案：1.B2.AB3.×',
    '答案\n1B 2AB 3×',
    '答案\n1【B】2【AB】3【×】',
    '【参考答案】\n1-3 B AB ×',
    '期末试卷参考答案及解析\n1.【答案】B\n【解析】略\n2.答案：AB\n解析：因为\n3.错误。应为长江',
    '答案\n（1）B （2）AB （3）×',
    '题号 1 2 3\n答案 B AB ×',
    '1.B 2.A、B 3.×',
  ].map(list => ({ list })),
  { number: '（1）', option: '(A)', gap: ' ', list: '参考答案\n1)B\n2)AB\n3)×' },
])('reads a document written as %j', async (habit) => {
  // Compares only the fields that QUESTIONS names, so the type is checked for the third question
  // alone, and explanations are not checked.
  expect(questionsIn({ text: written(habit) })).toMatchObject(QUESTIONS)
})

// The sheet has one line of text in each row and no row of column names, so it must be read like
// running text.
it.each([
  ['Word', async (lines: string[]) => wordDocument(lines)],
  ['Excel', (lines: string[]) => workbook('试题', lines.map(line => [line]))],
])('reads the same habits in a document of %s', async (_, documentOf) => {
  const lines = written({ number: '1）', option: '（A）', list: '参考答案\n1-3：B AB ×' }).split('\n')
  expect(await documentQuestions(await documentOf(lines))).toMatchObject(QUESTIONS)
})

// The expected list alternates title and answer. In the row with sections, 丙 gets an empty answer
// because the list skips its section, and number 1 under section three belongs to 丁, not to 甲.
it.each([
  ['in the stem', '1.甲是（ B ）。\nA.一\nB.二\n2.乙是__A__\nA.一\nB.二\n3.丙（√）\n4.丁（ × ）', ['甲是（ ）。', 'B', '乙是（ ）', 'A', '丙（ ）', 'Y', '丁（ ）', 'N']],
  ['before the number', '（ √ ）1.甲\n(×)2.乙', ['甲（ ）', 'Y', '乙（ ）', 'N']],
  ['before the options, or before words on each', '1.甲（答案：B）\nA.一\nB.二\n2.乙\nA.一\nB.二\n答案：B\nA.不对\nB.对', ['甲', 'B', '乙', 'B']],
  ['to cases that ask several things', ['甲', '乙'].map((name, at) => `${at + 1}.${name}\n问题：\n1.谁？\n2.何时？\n参考答案：\n1.人\n2.天`).join('\n'), ['甲问题： 1.谁？ 2.何时？', '1.人 2.天', '乙问题： 1.谁？ 2.何时？', '1.人 2.天']],
  ['by sections that count anew', '一、单选题\n1.甲\nA.一\nB.二\n2.乙\nA.一\nB.二\n二、判断题\n1.丙\n三、简答题\n1.丁\n参考答案\n一、单选题：1-2 BA\n三、简答题\n1.（1）人\n（2）机', ['甲', 'B', '乙', 'A', '丙', '', '丁', '（1）人（2）机']],
  ['by chapters', ['第一章 总则', '第二章 附则'].map(chapter => `${chapter}\n1.甲\nA.一\nB.二\n2.乙\nA.一\nB.二\n参考答案\n1.B 2.A`).join('\n'), ['甲', 'B', '乙', 'A', '甲', 'B', '乙', 'A']],
  ['by numbers, and lists in stem and answer', '1.步骤\n1.消毒\n2.穿刺\nA.对\nB.错\n2.乙\n答案\n1.B\n2.\n1.人\n2.机', ['步骤 1.消毒 2.穿刺', 'B', '乙', '1.人 2.机']],
])('finds answers that are given %s', async (_, text, read) => {
  const questions = questionsIn({ text })
  expect(questions.flatMap(({ title, strAnswerList = [] }) => [title, strAnswerList.join('')])).toEqual(read)
})

it('gives what questions share to each of them, and leaves page numbers out', () => {
  const [stem, options] = ['（1～2题共用题干）\n患者男。', '（3-4题共用备选答案）\nA.三\nB.四']
  // The page number stands right behind option B of the first question and would become part of
  // its text if it stayed. The range 1-4 deals out ABBA in order, so 丙 gets B and 丁 gets A.
  const text = `${stem}\n1.甲\nA.一\nB.二\n第 1 页 共 2 页\n2.乙\nA.一\nB.二\n${options}\n3.丙\n4.丁\n答案：1-4 ABBA`
  const [first, second] = [{ A: '一', B: '二' }, { A: '三', B: '四' }]
  expect(questionsIn({ text })).toMatchObject([
    { title: '患者男。甲', option: first, strAnswerList: ['A'] },
    { title: '患者男。乙', option: first, strAnswerList: ['B'] },
    { title: '丙', option: second, strAnswerList: ['B'] },
    { title: '丁', option: second, strAnswerList: ['A'] },
  ])
})

it('reads a sheet that has all options in one column, and signs for verdicts', async () => {
  // Both options share one cell, separated by a line break. The second question has none, so its √
  // must be read as the verdict Y.
  const sheet = await workbook('试题', [['序号', '试题', '选项', '标准答案'], ['1', '甲', 'A.一\nB.二', 'B'], ['2', '乙', '', '√']])
  expect(await documentQuestions(sheet)).toMatchObject([{ option: { A: '一', B: '二' }, strAnswerList: ['B'] }, { strAnswerList: ['Y'] }])
})
