/*
 * Builds random exam documents from known questions, and returns each text together with the
 * questions that a reader should find in it. A seed drives one chain of random choices: first a
 * way of writing for each part, picked again until the parts fit together, then the subject, its
 * sections and perhaps chapters. Each section is turned into lines, a list of answers and the
 * expected questions in one pass, so that all three use the same numbers. The chosen way is handed
 * down unchanged to the functions that write questions, options and answers, and they decide from
 * it where an answer appears.
 */
import { KINDS, SUBJECTS, type Kind, type Row, type Rows } from './testQuestions'

/** A question as it should be read from the document. */
export interface Written {
  title: string
  options: string[]
  /** The right letters, "Y" or "N", or the text of each blank. */
  answer: string[]
  explanation: string
}

/** Writes a list of answers. `first` is the number of the first question. */
type List = (answers: string[], first: number) => string

/**
 * `first + at` continues the count of the document, so a section that begins with question 6 lists
 * "6.A 7.C".
 */
const each = (entry: string, gap: string): List => (answers, first) =>
  answers.map((answer, at) => put(entry, answer, first + at)).join(gap)

/** In groups of five, such as "1-5 ABCDA 6-8 BCD". */
const range = (mark: string, gap: string): List => (answers, first) => answers.flatMap((_, at) => {
  // The slice is taken at each answer, but only those at 0, 5, 10 and so on are kept below. A
  // group with an answer such as "AB" is joined with spaces, because "ABC" could not be divided
  // again.
  const five = answers.slice(at, at + 5)
  const text = five.join(five.some(answer => answer.length > 1) ? ' ' : gap)
  // A group of one gets "6.A" instead of "6-6 A".
  return at % 5 ? [] : put(five.length > 1 ? mark : '#.…', text, first + at, first + at + five.length - 1)
}).join('  ')

/**
 * Writes two lines whose cells stand below each other: for A and B from question 3, "题号 3 4" and
 * "答案 A B".
 */
const table = (gap: string, [numbers, heading]: string[]): List => (answers, first) =>
  [[numbers, ...answers.map((_, at) => first + at)], [heading, ...answers]].map(row => row.join(gap)).join('\n')

/**
 * Has no numbers at all, so `isClear` rejects it where only the numbers would tell which question
 * an answer belongs to.
 */
const inOrder: List = answers => answers.join(' ')

/**
 * The ways to write each part. A document uses one way for each part. Ways that are listed twice are used more often.
 * "…" is the text, "#" the number (or the first of several, and "&" the last), "一" the number in words,
 * "A" the letter of an option, "?" the user's own answer.
 */
const WAYS = {
  top: ['', '《…》试题', '2024年…真题', '…模拟试卷（一）\n姓名：________  学号：________', '…练习题\n考试时间：120分钟  满分：100分', '…题库（含答案）', '…期末考试试卷A卷', '…\n', '…复习资料\n2024年6月', '…\n注意事项：\n1.答卷前请填写姓名。\n2.答案写在答题卡上。'],
  chapter: ['第一章 …', '第#章 …', '第一章　…', '第一节 …', '第一单元 …', '模块一 …', '项目一 …', '专题一：…', '第#单元 …', '【第一章 …】', '第一篇 …', '任务一 …'],
  heading: ['一、…', '一、…', '一、…（每小题2分，共10分）', '一．…', '一. …', '（一）…', '【…】', '…', '第一部分 …', '第一大题：…', '一、…：', '[…]', '一、…（共20分）', '一、…(每题2分)', '一 …', '', '', ''],
  instruction: ['', '', '', '每小题2分，共10分。', '（每题2分）', '答案写在答题卡上，写在试卷上无效。', '本大题每小题2分，共20分。请将答案填写在答题卡的相应位置，未填写、错填或多填均不得分。', '说明：请仔细阅读后作答。', '请认真审题，不得空题。', '（本部分满分20分）'],
  /** The heading of a text that several questions share. Without "…", the text follows on the next line. */
  material: ['（#～&题共用题干）', '根据下列材料，回答#～&题。', '（#-&题基于以下材料）', '阅读下面的材料，回答第#-&题。', '（#—&题共用以下材料）', '根据以下资料，回答#-&题：', '案例一', '【案例一】', '材料一', '资料一：', '案例#', '案例一：…', '材料#：…', '案例一\n…\n问题：', '【背景资料】\n…\n【问题】'],
  passage: ['Questions #-& are based on the following passage.', 'Questions # to & are based on the following passage.', '阅读下面的短文，回答第#-&题。', '根据短文内容，完成#～&题。', '（#-&题）阅读短文。', '阅读短文，完成第#至&题：', 'Passage #', '[Passage #]', '短文一', '【短文一】', 'Text #'],
  sharedOptions: ['（#～&题共用备选答案）', '（#-&题共用备选答案）', '[#～&题共用备选答案]', '第#-&题共用备选答案：'],
  counting: ['in each section', 'in each section', 'through the document', 'through the document', 'in each text', 'in each text'],
  number: ['#.', '#、', '#．', '#. ', '#)', '#）', '（#）', '(#)', '0#.', '第#题 ', '第#题：', '[#]', '【#】', '# . '],
  option: ['A.', 'A.', 'A、', 'A．', 'A. ', 'A)', 'A）', '(A)', '（A）', 'A：', 'a.', '[A]', 'Ａ．', 'A '],
  /** The gaps before the options A, B, C and so on. After the last gap, the first one is used again. */
  gaps: [['\n'], ['\n'], ['\n    '], ['\n\n'], ['\n', '  ', '  ', '  '], ['\n', ' ', ' ', ' ', ' '], ['\n', '\t', '\t', '\t', '\t'], ['\n', '    '], ['\n', '\t'], ['\n', '　　'], ['\n', '；', '；', '；', '；'], ['  '], ['    ']],
  /** Where the answers are written. */
  place: ['below', 'below', 'below', 'in the title', 'at the option', 'in the explanation', 'behind sections', 'behind sections', 'at the end', 'at the end', 'at the end, explained'],
  answer: ['答案：…', '答案:…', '【答案】…', '[答案]…', '参考答案：…', '正确答案：…', '标准答案：…', '答：…', '答案 …', '答案是：…', '【参考答案】…', '【正确答案】…', '答 案：…', '我的答案：?  正确答案：…', '您的答案：?\n正确答案：…', '我的答案：? 得分：0分\n正确答案：…'],
  tick: ['（正确答案）', '(正确答案)', ' √', '（√）', ' ✓'],
  conclusion: ['故选…。', '故选：…。', '故答案为：…', '\n故选…。', '因此本题选…。'],
  verdict: [['√', '×'], ['对', '错'], ['正确', '错误'], ['T', 'F'], ['✓', '✗'], ['√', 'X']],
  betweenLetters: ['', '', '', '、', ','],
  betweenBlanks: ['；', ';', '  '],
  explanation: ['', '', '解析：…', '【解析】…', '解析:…', '[解析]…', '答案解析：…', '试题解析：…', '【答案解析】…', '本题解析：…', '解 析：…', '【详解】…', '分析：…'],
  beforeExplanation: ['\n', '\n', '\n', ' ', ''],
  answers: ['参考答案', '答案', '参考答案：', '【参考答案】', '答案：', '标准答案', '附：参考答案', '习题答案', '正确答案：', '【答案】', '试题答案', '参考答案及评分标准'],
  /** Where the heading of a section is written in the answers at the end. */
  answerHeading: ['above', 'above', 'before', 'nowhere'],
  list: [
    each('#.…', ' '), each('#.…', '\n'), each('#、…', '  '), each('#．…', '\t'), each('#…', ' '), each('#【…】', ' '), each('(#)…', ' '),
    each('#-…', '；'), each('#：…', '，'), each('第#题：…', '\n'), range('#-& …', ''), range('#-&：…', ''), range('#-&…', ''), range('#～&：…', ''), range('#-&：…', ' '), range('#—&、…', ''),
    table('\t', ['题号', '答案']), table(' ', ['题号', '答案']), table('\t', ['序号', '参考答案']), inOrder,
  ],
  page: ['', '', '', '第 # 页 共 9 页', '- # -', '第#页', '—#—', '# / 9', 'Page # of 9', '第#页（共9页）', '第 # 页'],
}

/**
 * The values are plain strings to the compiler. A place or a way of counting that is renamed in
 * `WAYS` must also be renamed in each comparison below, or the comparison silently fails.
 */
type Way = { [Part in keyof typeof WAYS]: (typeof WAYS)[Part][number] }

/** Whether people combine these ways, and a human reader can understand the document. */
function isClear({ heading, instruction, counting, option, gaps, material, passage, place, answer, explanation, beforeExplanation, list, answerHeading }: Way) {
  // A heading with "&" names a range of questions, which makes no sense if the numbers start again
  // with each text.
  const namesNumbers = [material, passage].map(text => text.includes('&'))
  // Each entry must be truthy. Without section headings, for example, the numbers must run on and
  // the answers must carry them, because nothing else separates the sections. Points may be stated
  // in the heading or in the instruction, but not in both. "A " with single spaces between the
  // options would look like ordinary words.
  return [
    heading || (counting === 'through the document' && passage.includes('&') && list !== inOrder),
    !/\d分/.test(heading) || !/\d分/.test(instruction),
    option !== 'A ' || gaps[1] !== ' ',
    counting !== 'in each text' || (!namesNumbers.some(Boolean) && !/section|end/.test(place)),
    place !== 'in the explanation' || explanation,
    beforeExplanation === '\n' || explanation.startsWith('【'),
    !answer.includes('?') || place === 'below',
    answerHeading !== 'nowhere' || (counting === 'through the document' && list !== inOrder),
  ].every(Boolean)
}

/** Makes random choices, which are the same for the same seed. */
function diceOf(seed: number) {
  // A state of 0 would stay 0 forever, so 1 is added to let seeds start at 0. The product below
  // stays under 2^53 and is therefore exact.
  let state = seed + 1
  // Each call moves the state on. One more or one less call, or another length of a list in
  // `WAYS`, changes the later choices for the same seed.
  const below = (sides: number) => (state = state * 48271 % 2147483647) % sides
  return {
    below,
    pick: <Value>(values: readonly Value[]) => values[below(values.length)],
    // Sorts a new array by random keys, so the shared lists of subjects and questions keep their
    // order.
    shuffled: <Value>(values: readonly Value[]) =>
      values.map(value => ({ value, at: below(1e6) })).sort((one, other) => one.at - other.at).map(({ value }) => value),
  }
}

/**
 * Each sign is replaced once, and the text comes last, so a "#" or "一" inside the text stays. The
 * text is given by a function because "$&" in a plain replacement would have a special meaning.
 * "0#." with 7 becomes "07.". A way with "一" needs a number from 1 to 9.
 */
const put = (way: string, text: string, number = 1, last = number) => way
  .replace('0#', `${number}`.padStart(2, '0')).replace('#', `${number}`).replace('&', `${last}`)
  .replace('一', '一二三四五六七八九'[number - 1]).replace('…', () => text)

/**
 * An empty `text` means that the group is a single question without a shared text.
 */
interface Group { text: string, rows: Row[] }
interface Section { kind: Kind, name: string, groups: Group[] }

/** Questions that share a text stay together, in their order. */
const groupsOf = (rows: Rows) => rows.reduce<Group[]>((groups, row) => {
  // A string opens a group, and all questions up to the next string join it. Questions before the
  // first string get a group each, so they can be shuffled one by one.
  if (typeof row === 'string') groups.push({ text: row, rows: [] })
  else if (groups.at(-1)?.text) groups.at(-1)!.rows.push(row)
  else groups.push({ text: '', rows: [row] })
  return groups
}, [])

/** Returns the text of a random document, and the questions in it. */
export function randomDocument(seed: number) {
  const { below, pick, shuffled } = diceOf(seed)
  const pickWay = () => Object.fromEntries(Object.entries(WAYS).map(([part, ways]) => [part, pick<unknown>(ways)])) as Way
  let way = pickWay()
  // All parts are picked anew, since the conditions compare parts with each other. A condition
  // that no combination meets would make this loop endless.
  while (!isClear(way)) way = pickWay()

  const subject = pick(SUBJECTS)
  const kinds = Object.keys(subject.sections) as Kind[]
  // Takes two to four kinds, or fewer if the subject has fewer. The filter below puts them back in
  // the order of the subject.
  const chosen = shuffled(kinds).slice(0, 2 + below(3))
  const sections = kinds.filter(kind => chosen.includes(kind))
    .map(kind => ({ kind, name: pick(KINDS[kind]), groups: shuffled(groupsOf(subject.sections[kind]!)) }))
  // Without chapters there is one with an empty name, which takes all groups and whose heading is
  // dropped with the other empty lines.
  const chapters = way.heading && way.answerHeading !== 'nowhere' && below(4) === 0 ? subject.chapters : ['']

  const lines = [put(way.top, subject.name)]
  const answerLines = [way.answers]
  const questions: Written[] = []
  chapters.forEach((chapter, place) => {
    const heading = chapter && put(way.chapter, chapter, place + 1)
    lines.push(heading)
    answerLines.push(heading)
    let number = 0
    // The groups are dealt out in turn: of three chapters, the first gets the groups 0, 3 and 6.
    // Sections left without groups are removed first, so that the section numbers have no holes.
    const ownSections = sections
      .map(section => ({ ...section, groups: section.groups.filter((_, at) => at % chapters.length === place) }))
      .filter(({ groups }) => groups.length)
    ownSections.forEach((section, at) => {
      const written = writeSection(section, way, at + 1, way.counting === 'through the document' ? number : 0)
      lines.push(...written.lines)
      answerLines.push(written.answers)
      questions.push(...written.questions)
      number += written.questions.length
    })
  })
  if (way.place.startsWith('at the end')) lines.push(...answerLines)
  // Empty entries go first, so they don't count. The mark follows every sixth entry: index 5 gives
  // page 1, index 11 page 2. An entry is a whole question or list, so a mark doesn't cut through
  // one.
  const pages = lines.filter(Boolean).flatMap((line, at) => at % 6 === 5 ? [line, put(way.page, '', (at + 1) / 6)] : line)
  return { text: pages.filter(Boolean).join('\n'), questions }
}

/** The first question has the number `before + 1`. */
function writeSection({ kind, name, groups }: Section, way: Way, place: number, before: number) {
  const lines = [way.heading && [put(way.heading, name, place), way.instruction].filter(Boolean).join('\n')]
  const rows: Row[] = []
  const questions: Written[] = []
  groups.forEach((group, at) => {
    // `rows` holds the questions of this section so far. Only a group with a text can start again
    // at 0.
    let number = group.text && way.counting === 'in each text' ? 0 : before + rows.length
    if (group.text) lines.push(sharedLines(kind, group, way, at + 1, number + 1))
    for (const row of group.rows) {
      // The lines and the expected question both use this changed row, otherwise the expected
      // answer would differ from the printed one.
      const told = withClearList(row, ++number, way)
      rows.push(told)
      // The options of matching questions are already printed once above the group. The row keeps
      // them, so its answer is still treated as letters.
      lines.push(questionLines(told, way, number, row.length > 3 && kind !== 'matching'))
      questions.push(writtenOf(told, way, kind === 'matching' ? '' : group.text, number))
    }
  })
  const list = answerList(rows, before + 1, way)
  if (way.place === 'behind sections') lines.push(`${way.answers}\n${list}`)
  // Cuts the points and a final colon from the way before the name is put in: "一、…（共20分）" becomes
  // "一、…", while "（一）…" stays.
  const heading = way.answerHeading === 'nowhere' ? '' : put(way.heading.replace(/[（(].*\d分.*|：$/, ''), name, place)
  const isBefore = heading && way.answerHeading === 'before' && !list.includes('\n')
  return { lines, questions, answers: [heading, list].filter(Boolean).join(isBefore ? '：' : '\n') }
}

function sharedLines(kind: Kind, { text, rows }: Group, way: Way, place: number, first: number) {
  const last = first + rows.length - 1
  // The options of the first row stand for the whole group. The place is overridden because a tick
  // would reveal the first question's answer in a list that belongs to all of them.
  if (kind === 'matching') return put(way.sharedOptions, '', first, last) + optionText(rows[0], { ...way, place: 'below' })
  const heading = kind === 'cloze' || kind === 'reading' ? way.passage : way.material
  // "#" is the first question in "#-&", but the place of the group in a heading such as "案例#".
  return put(heading.includes('…') ? heading : `${heading}\n…`, text, heading.includes('&') ? first : place, last)
}

const isVerdict = ([, answer]: Row) => /^[YN]$/.test(answer)
const isTyped = (row: Row) => row.length === 3 && !isVerdict(row)
const isExplained = ({ place, explanation }: Way) => explanation && place !== 'behind sections' && place !== 'at the end'

/**
 * "AC" with options becomes "A" and "C", and "x|y" without options becomes two blanks. A verdict
 * stays "Y" or "N", whatever signs the document prints. A blank in a text has no title of its own
 * and gets its number.
 */
const writtenOf = ([title, answer, explanation, ...options]: Row, way: Way, text: string, number: number): Written => ({
  title: text + (title || `（${number}）`),
  options,
  answer: options.length ? [...answer] : answer.split('|'),
  explanation: isExplained(way) ? explanation : '',
})

/** A list in an answer is numbered in another way if its numbers could be taken for the next questions. */
function withClearList([title, answer, ...others]: Row, number: number, { place, number: mark }: Way): Row {
  const items = answer.split('\n')
  // Below question 3, a list of three items would seem to go on with question 4, so just that
  // length is changed there. In other places every list is changed.
  const isClear = items.length === 1 || (place === 'below' && items.length !== number)
  return [title, isClear ? answer : items.map(item => item.replace(/^(\d)\./, mark.includes('（') ? '$1)' : '（$1）')).join('\n'), ...others]
}

/** An answer is written below its question if the place that the document uses for answers doesn't suit the question. */
function placeOf(row: Row, { place }: Way, hasOptions: boolean) {
  // A place that isn't listed here suits every question.
  const fits = { 'in the title': !isTyped(row), 'at the option': hasOptions, 'in the explanation': row.length > 3 }[place] ?? true
  return fits ? place : 'below'
}

function questionLines(row: Row, way: Way, number: number, hasOptions: boolean) {
  const place = placeOf(row, way, hasOptions)
  const title = place === 'in the title' ? withAnswer(row[0], answerText(row, way)) : row[0]
  const conclusion = place === 'in the explanation' ? put(way.conclusion, answerText(row, way)) : ''
  const explanation = isExplained(way) ? put(way.explanation, row[2] + conclusion) : ''
  // With answers at the end, `answerList` writes the explanation, so it is left out here.
  return [
    put(way.number, '', number) + title + (hasOptions ? optionText(row, way) : ''),
    place === 'below' ? answerLine(row, way, explanation) : place.startsWith('at the end') ? '' : explanation,
  ].filter(Boolean).join('\n')
}

/**
 * Without a bracket to fill, the answer goes to the end of the first line, because `$` with the
 * flag `m` matches there first.
 */
const withAnswer = (title: string, answer: string) =>
  title.includes('（ ）') ? title.replace('（ ）', `（ ${answer} ）`) : title.replace(/$/m, `（${answer}）`)

const optionText = ([, answer, , ...options]: Row, { option, gaps, place, tick }: Way) => options.map((text, at) => {
  const isTicked = place === 'at the option' && answer.includes('ABCDEFG'[at])
  // The gaps repeat: with a line break and four spaces, A and C begin lines, and B and D stand
  // beside them. Counting up from the found character keeps small and full-width letters in their
  // own alphabet.
  return gaps[at % gaps.length] + option.replace(/[aAＡ]/, first => String.fromCharCode(first.charCodeAt(0) + at)) + text + (isTicked ? tick : '')
}).join('')

function answerText(row: Row, way: Way) {
  const [, answer, , ...options] = row
  if (options.length) return [...answer].join(way.betweenLetters)
  return isVerdict(row) ? way.verdict['YN'.indexOf(answer)] : answer.replaceAll('|', way.betweenBlanks)
}

function answerLine(row: Row, way: Way, explanation: string) {
  // The user's answer must differ from the right one: "NY" reverses the order of the verdicts, and
  // "B" is taken only if "A" is right.
  const wrong = isTyped(row) ? '未作答' : isVerdict(row) ? way.verdict['NY'.indexOf(row[1])] : row[1] === 'A' ? 'B' : 'A'
  return put(way.answer.replace('?', wrong), answerText(row, way)) + (explanation && way.beforeExplanation + explanation)
}

function answerList(rows: Row[], first: number, way: Way) {
  const isExplained = way.place === 'at the end, explained'
  // The compact lists suit letters and verdicts only. A single typed answer gives every question
  // of the section its own line.
  if (!isExplained && !rows.some(isTyped)) return way.list(rows.map(row => answerText(row, way)), first)
  return rows.map((row, at) => put(way.number, '', first + at)
    + (isExplained ? answerLine(row, way, put(way.explanation, row[2])) : answerText(row, way))).join('\n')
}
