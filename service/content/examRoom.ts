import type { AnswerForm } from '@/api/question'

const TICKED = '选择题点击选项即可作答，可随时修改'
const TYPED = '填空题和主观题输入后须点击“确认”'

const WAYS_TO_ANSWER: Record<AnswerForm, string> = { letter: TICKED, letters: TICKED, verdict: TICKED, text: TYPED, blanks: TYPED }

const RULES = [
  '请核对姓名和准考证号，确认无误后点击“开始考试”，选择试卷。',
  '进入试卷即开始计时，剩余时间显示在屏幕上方；时间用完时系统自动交卷。',
  `${[...new Set(Object.values(WAYS_TO_ANSWER))].join('；')}。`,
  '用“上一题”“下一题”或右侧的题号切换试题，绿色为已答，橙色为在答。',
  '交卷后不能再作答，可进入测试报告查看成绩和解析。',
  '未交卷离开考场，本次作答不会保留。',
]

/** What a candidate reads before the computer exam, and as its help. */
export const examRoomRules = `<h3>考生须知</h3>${RULES.map((rule, at) => `<p>${at + 1}. ${rule}</p>`).join('')}`
