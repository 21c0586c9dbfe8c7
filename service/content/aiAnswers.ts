/*
 * Holds ready answers to common questions and chooses the questions that the AI page suggests. The
 * titles of the common ones are the keys of `aiAnswers`, so a title leads straight back to its
 * answer. `recommendedFor` puts questions from the exam's own bank in front; these are picked by
 * their wording and get no entry in `aiAnswers`.
 */
import { QuestionType } from '@/api/question'
import { classesIn } from './catalogue'
import { questionsOf } from './pool'

/** Questions that the AI page recommends, with the AI's answers. */
export const aiAnswers: Record<string, string> = {
  '总时差和自由时差有什么区别？': `总时差是在不影响总工期的前提下，一项工作可以利用的机动时间；自由时差是在不影响紧后工作最早开始的前提下，它可以利用的机动时间。

计算方法：
1. 总时差＝最迟开始时间－最早开始时间。
2. 自由时差＝紧后工作最早开始时间的最小值－本工作最早完成时间。

自由时差不会大于总时差，所以总时差为零的工作，自由时差也一定为零。`,
  '权责发生制和收付实现制怎么区分？': `看收入和费用按什么时间确认。

权责发生制按权利和责任发生的期间确认，不论款项是否收付。例如12月销售、次年1月收款，收入属于12月。

收付实现制按实际收到或付出款项的时间确认。上面的例子中，收入属于次年1月。

企业会计以权责发生制为基础。`,
  '静脉输液时发生空气栓塞，应采取什么体位？': `立即让患者取左侧卧位，并保持头低足高。

左侧卧位使肺动脉口低于右心室，气泡向上飘移，避免堵塞肺动脉口；头低足高使吸气时胸膜腔内压增高，减少空气继续进入静脉。

同时停止输液、通知医生、给予高流量吸氧。`,
  '最近发展区是什么意思？': `最近发展区由维果茨基提出，指儿童独立解决问题的现有水平，与在成人指导或同伴帮助下可以达到的水平之间的差距。

它说明教学应走在发展的前面：任务太容易没有促进作用，太难又无法完成，落在这个区间里的任务最能推动发展。`,
  '考前一个月怎样安排复习？': `可以分三步：

1. 第一、二周：按考点过一遍错题，弄清每道题错在哪里。
2. 第三周：每两天做一套历年真题，按考试时间计时，做完当天订正。
3. 最后一周：只看错题和笔记，每天保持少量练习，调整作息。

不要在最后几天大量做新题，把会的题做对更重要。`,
  '要约和要约邀请有什么不同？': `要约是希望与他人订立合同的意思表示，内容具体确定，并表明一经对方承诺，要约人即受其约束。

要约邀请是希望他人向自己发出要约的表示，本身没有这种约束力。

在招标投标中：招标公告是要约邀请，投标文件是要约，中标通知书是承诺。`,
  '函数可导和连续有什么关系？': `可导一定连续，连续不一定可导。

例如y＝|x|在x＝0处连续，但左导数是－1，右导数是1，两者不相等，所以在这一点不可导。

反过来，函数在某一点不连续，就一定在这一点不可导。`,
  '劳动合同的试用期最长是多久？': `由合同期限决定：

1. 三个月以上不满一年：不超过一个月。
2. 一年以上不满三年：不超过二个月。
3. 三年以上的固定期限合同和无固定期限合同：不超过六个月。

合同期限不满三个月，或者以完成一定工作任务为期限的，不得约定试用期。同一用人单位与同一劳动者只能约定一次试用期。`,
  '有人低压触电，应当怎样施救？': `先使触电者脱离电源，再施救。

1. 立即拉下开关或拔掉插头；做不到时，用干燥的木棒等绝缘物挑开电线。不要徒手拉触电者，以免自己也触电。
2. 触电者在高处时，要防止断电后摔伤。
3. 脱离电源后，马上检查意识和呼吸，并拨打120。没有意识和正常呼吸的，立即进行心肺复苏，直到医务人员接手。`,
}

/**
 * Follows the order in which the answers are written above, so moving an entry moves its
 * suggestion.
 */
export const recommendedQuestions = Object.keys(aiAnswers).map(title => ({ title }))

/** "施工定额的研究对象是（ ）。": a short question that makes sense without its options. */
const NEEDS_NO_OPTIONS = /^(?!.*(?:下列|说法|不))[^<（]{1,30}是（ ）。$/

/**
 * Looks through the banks of the classes directly below the exam. "施工定额的研究对象是（ ）。" passes the
 * pattern and becomes "施工定额的研究对象是？". The pattern allows no earlier "（", so the replaced blank is
 * the only one. An exam without matching questions gives an empty list, which leaves just the
 * common ones.
 */
const questionsAbout = (examId: string) => classesIn(examId)
  .flatMap(({ id }) => questionsOf(id, { type: QuestionType.single }))
  .filter(({ stem, material }) => !material && NEEDS_NO_OPTIONS.test(stem))
  .map(({ stem }) => ({ title: stem.replace('（ ）。', '？') }))

/** The recommended questions for users who study an exam: first those about it, then the common ones. */
export const recommendedFor = (examId: string) => [...questionsAbout(examId), ...recommendedQuestions]
