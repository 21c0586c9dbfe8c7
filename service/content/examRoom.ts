const RULES = [
  '请核对姓名和准考证号，确认无误后点击“开始考试”，选择试卷。',
  '进入试卷即开始计时，剩余时间显示在屏幕上方；时间用完时系统自动交卷。',
  '点击选项，或在答题框中输入，即可作答；交卷前可随时修改。',
  '用“上一题”“下一题”或右侧的题号切换试题，绿色为已答，橙色为在答。',
  '交卷后不能再作答，可进入测试报告查看成绩和解析。',
  '未交卷要离开考场时，选择“下次继续”即可保留本次作答。',
]

/** The rules that users read before a computer exam, and in its help. */
export const examRoomRules = `<h3>考生须知</h3>${RULES.map((rule, at) => `<p>${at + 1}. ${rule}</p>`).join('')}`
