/** The answers of a document, however they are written, as the reader of questions knows them. */
import type { DraftQuestion } from '@/api/question'
import { QuestionType } from '@/api/question'
import { ANALYSIS, ANSWER, cutBefore } from '@/api/readQuestions'

/** Part of a pattern. "F" is the letter of an option too. */
export const VERDICT = '[√✓✔×✗✘对错TVXx]|正确|错误'

const WRITTEN = /答案?[:：][^\S\n]*[(（]?(?:(正确|错误|对|错)|([√✓✔])|[×✗✘])[)）]?(?:[。.，,；;]+|(?=[\s(（]|解析|$))[^\S\f]*([^\n]*)/g

/** What is said behind a verdict, or below it, explains it. */
export const withPlainVerdict = (answer: string) => answer.replace(WRITTEN, (_, word: string | undefined, tick: string | undefined, rest: string) =>
  `答案：${word ?? (tick ? '对' : '错')}\n${/^\s*(解析|$)/.test(rest) ? '' : '解析：'}${rest}`)

const BLANK = /_{2,}|[(（]\s*[)）]/g
const BETWEEN_BLANKS = [/[；;]/, /[，,]/, /、/, /\s+/]

/** "安全；质量" fills two blanks. */
export function withBlanks(words: string, answer: string): string {
  const [written, analysis] = cutBefore(answer, ANALYSIS)
  const text = written.replace(/^答案：/, '').replace(/[。.]?\s*$/, '').trim()
  const texts = text.split(BETWEEN_BLANKS.find(sign => sign.test(text)) ?? '\n')
  const areTwins = texts.length > 1 && texts.length === words.match(BLANK)?.length && !ANSWER.test(text)
  return areTwins ? `${texts.map((filled, at) => `答案${at + 1}：${filled}\n`).join('')}${analysis}` : answer
}

const LETTER = /^([TFVX是否]|true|false)[.。;；]?$/i
const LETTER_IN_TITLE = /[(（]\s*([TFVXx])\s*[)）](?=[。.]?$)/

/** The letters of the other verdict, and how it is kept. */
const OPPOSITES: Record<string, string> = { T: 'FN', F: 'TY', V: 'XN', X: 'VY', 是: '否N', 否: '是Y' }

/** The letter that may judge a question: its whole answer, or the bracket behind its words. */
function letterOf({ title, option, questionType, strAnswerList }: DraftQuestion): string | undefined {
  if (questionType === QuestionType.judgement) return strAnswerList?.[0]
  if (option) return undefined
  return (strAnswerList ? strAnswerList.join().match(LETTER)?.[1] : title.match(LETTER_IN_TITLE)?.[1])?.charAt(0).toUpperCase()
}

/** A letter judges where the document has its opposite too. Alone it may be a word, such as the "V" of 220 volts. */
export function withLetterVerdicts(questions: DraftQuestion[]): DraftQuestion[] {
  const letters = questions.map(letterOf)
  const used = new Set(letters)

  return questions.map((question, at) => {
    const letter = letters[at] ?? ''
    if (![...OPPOSITES[letter] ?? ''].some(opposite => used.has(opposite))) return question

    return {
      ...question,
      title: question.strAnswerList ? question.title : question.title.replace(LETTER_IN_TITLE, '（ ）'),
      questionType: QuestionType.judgement,
      option: { Y: '对', N: '错' },
      strAnswerList: [/[TV是]/.test(letter) ? 'Y' : 'N'],
    }
  })
}
