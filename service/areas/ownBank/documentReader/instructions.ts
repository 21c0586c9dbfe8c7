/** Tells instructions from texts that belong to the questions, such as cases. */
import { beginsOptions } from './options'
import { inAnyCase, pattern } from './pattern'
import type { SharedText } from './sections'
import { REQUEST_WORD } from './words'

/** A longer text is probably a chapter of a book, and isn't repeated in each question. */
const LONGEST_SHARED_TEXT = 10_000

/** A word in every instruction: "本大题每小题2分，请将答案填在括号内。" */
const INSTRUCTION_WORD = inAnyCase(pattern`题|答|选|填|写|试卷|分）|判断|points|statements?|blanks?|choose|terms`)
/** The beginning of an instruction, or the first words of an AI chat: "好的！以下是为您整理的单选题。" */
const INSTRUCTION_BEGINNING = inAnyCase(pattern`
  ^（?(本|每|共|请|将|把|从|在|按|用|根据|选择|判断|[下以][列下面]|答案|对的|说明|阅读|认真|choose|fill|read|directions)
  |^(好[的嘞]|当然(可以)?|没问题|收到|sure)[，。！](?=.*((?<!问)题|试卷|练习|问答))`)

export const isInstruction = (line: string) => INSTRUCTION_BEGINNING.test(line) && INSTRUCTION_WORD.test(line) && !isMaterial(line)

/** Words about all questions of a section, but not a question itself: "每题有五个备选答案。" A case can also mention "每道题". */
export const ABOUT_QUESTIONS = pattern`
  ^(?!.*(？|概率|__|（\s*）))（?
  ((Directions：(?!.*\bwrite an?\b)|答题说明：|[对正]确?的打)|(?=.*(请|你|选[出择]|得分|分。|正确答案))
  ((请按|在这部分试题中，)?每(一?[道小组个])?(考试?|试)?题|.*(备选(答案|项)|选项中|[错少]选[，均]|开始答题|若干个问题)))`

/** "（每题2分，共10分）" */
const POINTS = pattern`（[^（）]*\d分）`

/** Whether the text below a heading is more than an instruction. */
export function isMaterial(line: string, type = ''): boolean {
  if (ABOUT_QUESTIONS.test(line)) return false
  const length = line.replace(POINTS, '').replace(/[a-z]+/gi, 'a').replace(/[\s_]+/g, '').length // English words count as one character
  return length > (INSTRUCTION_WORD.test(line) && !/案例|材料|阅读/.test(type) ? 60 : 20)
}

/** The last line of a case, above its questions. */
const QUESTIONS_HEADING = pattern`(?<=^|\n)【?(问题|${REQUEST_WORD})】?：?\s*$`

export function sharedWords({ lines, isSure }: SharedText, type?: string): string {
  const text = lines.join('\n')
  const isMeant = isSure || beginsOptions(text) || lines.some(line => isMaterial(line, type))
  return isMeant && text.length < LONGEST_SHARED_TEXT ? text.replace(QUESTIONS_HEADING, '') : ''
}
