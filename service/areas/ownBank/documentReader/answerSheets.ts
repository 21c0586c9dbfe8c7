/** Leaves out empty sheets for the answers, and tells which lines have fields that are filled in by hand. */
import { isHeadingLine } from './followingLines'
import type { Line } from './lineTypes'
import { pattern } from './pattern'
import { mayBeTitle } from './titles'

/** What people need to write their answers. Hardly any question mentions it. */
export const ABOUT_ANSWER_SHEETS = pattern`[本全答试]卷|答题|卡面|作答|准考证|签字笔|试题`

/** What a school or a student fills in at the top of a paper. */
const FIELD = pattern`姓 名|得 分|分数|成 绩|[学工考] 号|座位号|班 级|年 级|专 业|学 院|院[系/]|部 门|教 师|课 程`
/** Fields that are filled in by hand: "姓名____", "课程号 001  教师", "题号  一  二  三". Other rows with an empty cell can be data. */
export const FIELDS = pattern`^(?=.*(\t\t|__|：\s\s))(?=.*${FIELD})([一-龥\s：_]+$|(?!.*[。？！]).*${FIELD}.*${FIELD})|^题 *[号序]\s+一|^(得 分|分 数)$`

const TITLE = pattern`答[题案] ?[卷纸卡栏]：?$`
/** The places for the answers: "1.____ 2.____", "（1）（2）", "1（5分）. 2（10分）.", "11 12 13". */
const PLACES = pattern`^((（?\d{1,3}(（\d{1,3}分?）)?[．、）][\s_；]*)+|\d{1,3}(\s+\d{1,3})+)$`

/** Whether an answer sheet can contain the line below its title. */
const isOfSheet = (line?: Line) => !!line && (isHeadingLine(line) || [PLACES, FIELDS, ABOUT_ANSWER_SHEETS].some(found => found.test(line.written)))

/** Leaves out empty sheets for the answers, but not their headings. */
export function withoutAnswerSheets(lines: Line[]): Line[] {
  let isInSheet = false
  return lines.filter((line, at) => {
    const below: Line | undefined = lines[at + 1]
    const begins = TITLE.test(line.written) && mayBeTitle(line) && isOfSheet(below)
    const isQuestion = !!line.number && !line.text && below?.kind === 'text' && !isOfSheet(below) // "1." above its text
    isInSheet = begins || (isInSheet && isOfSheet(line) && !isQuestion)
    return !isInSheet || isHeadingLine(line)
  })
}
