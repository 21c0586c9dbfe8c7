/** Moves answers in words out of the titles of questions: "甲是__乙__。" */
import type { WrittenQuestion } from './answers'
import { BLANK } from './answers'
import { pattern } from './pattern'
import { UNDERLINED, withoutMarks } from './underlines'
import { ANY_VERDICT } from './words'

const UNDERLINED_WORDS = new RegExp(UNDERLINED, 'g')

/** A blank with its answer, such as "__1921__" or " _7_ ", but not "__和__" (a word between two blanks) or "__init__" (a name in a program). */
const FILLED_BLANK = new RegExp(pattern`((?<!_)_{2,3}|(?<=\s)_)(?<text>[^_\na-z和与或是、\，]+)(_{2,3}(?!_)|_(?=\s))`, 'g')

/** Words in brackets, but not the marks of a question or a part of a program: "（2分）", "f(x)". */
export const FILLED_BRACKETS = new RegExp(pattern`(?!(?<=[a-z])（[!-~]*）)[（\【]\s*(?<text>(?![\s）\】]|[\d.]+分)([^（）\【\】]|（[^（）]*）)+)[）\】]`, 'g')

/** The last brackets of "甲是____。（乙）". */
const BRACKETS_BEHIND = new RegExp(pattern`(?<=[。．？] )[（\【](?<text>[^（）\【\】]+)[）\】]\s*$`, 'g')

/** Words with a gap on both sides, where a line under them was lost. */
const FILLED_GAPS = new RegExp(pattern`(?<=\S)( {2,}|\u3000)(?<text>[^\s（）【】_]+)( {2,}|\u3000)`, 'g')

/** The number of a blank, in front of its answer or alone. */
const BLANK_NUMBER = pattern`^[（\【]\d{1,2}[）\】]\s*`

/** Whether the texts only number the blanks: "__6__ … __7__", but not "__119__ … __120__". */
const areNumbers = (texts: string[]) => texts.length > 1
  && texts.every((text, at) => !!text && Number(text) < 100 && (!at || Number(text) === Number(texts[at - 1]) + 1))

/** The number below a text with the blanks of several questions. */
const BLANK_OF_TEXT = /\n（\d+）$/

const wordsOf = (text: string) => text.replace(/[\s；;，,、。．]/g, '')

/** Moves the answers out of the blanks in the title. If an answer stands below the question too, it must end with the same words. */
function emptyBlanks(question: WrittenQuestion, filled: RegExp, blank = '____'): WrittenQuestion {
  const { title, options, answer } = question
  const texts = [...title.matchAll(filled)].map(({ groups }) => groups!.text.trim().replace(BLANK_NUMBER, ''))
  const found = texts.some(Boolean) ? texts.join('；') : ''
  const isOther = !wordsOf(answer).endsWith(wordsOf(found))
  if (options.length || (answer && isOther) || areNumbers(texts) || BLANK_OF_TEXT.test(title)) return question

  return { ...question, title: title.replace(filled, blank), answer: answer || found }
}

/** Brackets next to a blank contain a remark, as in "They ____ (go) home.", but behind the sentence they may contain the answer. */
const emptyBrackets = (question: WrittenQuestion) =>
  BLANK.test(question.title) ? emptyBlanks(question, BRACKETS_BEHIND, '') : emptyBlanks(question, FILLED_BRACKETS, '（ ）')

/** "管理：是指…" below "名词解释". */
const TERM = pattern`^\s*(?<title>[^：\n]{1,30}?)(\s*[：\n]\s*|(?=是指))(?<answer>[^]+)$`
/** A question with its answer on the same line: "谁？甲". */
export const ANSWERED_LINE = pattern`^\s*(?<title>[^？]+？)\s*(?<answer>[^？\s_（\【][^？]*)$`
/** A question with its answer in quotation marks behind it: "甲是（ ）。“乙”，“丙”", but not "把句子改成转述句。“甲”". */
const QUOTED_ANSWER = pattern`
  ^(?=[^]*(？|（\s*）|__|["“]${ANY_VERDICT}["”]))(?![^]*[句诗词])
  (?<title>[^]*?[。？）])\s*([A-I]+：，?)?["“](?<answer>[^"“”]+(["”][，、]["“][^"“”]+)*)["”]\s*$`

/** Cuts a title into the question and its answer, but not into "谁？" and "请说明。" */
function cutTitle(question: WrittenQuestion, titleWithAnswer: RegExp): WrittenQuestion {
  const hasAnswer = question.answer || question.options.length
  const cut = hasAnswer ? undefined : question.title.match(titleWithAnswer)?.groups
  return cut && !/^请.{0,6}[说举答写谈析释]/.test(cut.answer) ? { ...question, title: cut.title, answer: cut.answer.replace(/["”][,，、]["“]/g, '；') } : question
}

/** Whether the title contains a line that was filled in: underlined words between underlined spaces, next to other words. */
const hasFilledLine = (title: string) => /\S\uE000\s[^\uE000\uE001]+\s\uE001|\uE000\s[^\uE000\uE001]+\s\uE001\S/.test(title) && !/[划画]线/.test(title)

/** Finds the answer that is part of the title, except for letters and verdicts. */
export function withOwnAnswer(question: WrittenQuestion): WrittenQuestion {
  const isFillIn = question.type === '填空'
  const marked = isFillIn || hasFilledLine(question.title) ? emptyBlanks(question, UNDERLINED_WORDS) : question
  const plain = { ...marked, title: withoutMarks(marked.title) }
  const emptied = emptyBlanks(question.type === '名词' ? cutTitle(plain, TERM) : plain, FILLED_BLANK)
  return isFillIn && !BLANK.test(emptied.title) ? emptyBlanks(emptyBrackets(emptied), FILLED_GAPS) : emptied
}

/** A remark behind a question, which is no answer: "2015年某大学", "第3页", "保留两位小数". A date alone can be an answer. */
const REMARK = pattern`^(第.{1,4}[页章节课]|.*(保留|精确)|(?=.*(199|20\d)\d).*[^年月日．\s\d]{2}).*$`

/** Takes the answers out of the titles if nearly all questions without an answer have them in brackets or behind the question. */
export function withWordsFromTitles(questions: WrittenQuestion[]): WrittenQuestion[] {
  const open = questions.filter(({ answer }) => !answer)
  if (open.length < 3) return questions

  const inBrackets = new Set(open.map(question => emptyBrackets(question).answer.replace(REMARK, '-'))) // a text that several questions share can contain brackets too
  if (!inBrackets.has('') && inBrackets.size > 0.7 * open.length) return questions.map(emptyBrackets)

  const line = [ANSWERED_LINE, QUOTED_ANSWER].find(line => open.filter(question => cutTitle(question, line) !== question).length > 0.9 * open.length)
  return line ? questions.map(question => cutTitle(question, line)) : questions
}
