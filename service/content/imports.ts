/** The help texts for uploading questions, and the products for it. */
import type { ImportPackage, UploadExplanation, UploadFaqItem } from '@/api/ownBank'
import { MOST_QUESTIONS } from '@/api/ownBank'
import type { AnswerForm } from '@/api/question'

/**
 * `imports` repeats the count that `packageName` shows, so the two have to change together. The
 * price for each import falls with the size of the package: 1990 for one, 4990 / 3 ≈ 1663 for
 * three, and 13800 / 10 = 1380 for ten.
 */
export const importPackages: (ImportPackage & { imports: number })[] = [
  { id: 801, packageName: '1次人工导题', price: 1990, imports: 1 },
  { id: 803, packageName: '3次人工导题', price: 4990, imports: 3 },
  { id: 810, packageName: '10次人工导题', price: 13800, imports: 10 },
]

export const TEMPLATE_PATHS = { word: '/site/templates/questions.docx', excel: '/site/templates/questions.xlsx' }

/**
 * The limit in the third line comes from `MOST_QUESTIONS`, so the text follows the constant. The
 * numbers in front of the lines are typed by hand and need renumbering when a line is added or
 * moved.
 */
export const uploadExplanation: UploadExplanation = {
  title: '上传说明',
  content: [
    '1.请下载Word或Excel模板，按模板的格式整理试题；TXT文档的格式与Word相同。',
    '2.支持单选题、多选题、判断题、填空题和主观题，题型根据答案或大题标题自动识别。',
    `3.一次最多上传${MOST_QUESTIONS}道题，更多试题请拆分文档。`,
    '4.文档中的图片不会导入，可在“编辑试题”中逐题补充。',
    '5.个人题库仅自己可见，请勿上传违法违规或侵害他人权益的内容。',
  ],
}

/** How users write answers that are neither the letters of options nor one text. */
const WRITTEN_ANSWERS: Record<AnswerForm, string | undefined> = {
  letter: undefined,
  letters: undefined,
  verdict: '判断题写“正确”或“错误”',
  text: undefined,
  blanks: '填空题依次写“答案1：”“答案2：”',
}

/**
 * `desc2` becomes one HTML string, with each line in its own paragraph and nothing escaped, so a
 * "<" in a line would count as markup. In the third line, `filter(Boolean)` drops the forms
 * without a hint, which leaves those for `verdict` and `blanks`, joined by "，".
 */
export const pasteExplanation = {
  desc2: [
    '1.每道题以题号开头，如“1.”或“1、”。',
    '2.选项以大写字母开头，如“A.”或“A、”，最多8个选项。',
    `3.答案写在“答案：”之后；${Object.values(WRITTEN_ANSWERS).filter(Boolean).join('，')}。`,
    '4.解析写在“解析：”之后，没有可不填。',
    '5.此处仅识别以上格式；其他格式的试题，请返回上一页上传文档。',
  ].map(line => `<p>${line}</p>`).join(''),
}

export const manualExplanation: UploadExplanation = {
  title: '无需整理格式，由工作人员为您录入题库',
  content: [
    `1.每次可提交一份文档，最多${MOST_QUESTIONS}道题，文档中须包含题号、题目和答案。`,
    '2.提交后1-3个工作日完成，试题直接加入所选的个人题库。',
    '3.未能导入的文档不消耗次数，购买的次数长期有效。',
  ],
}

export const manualQuestions: UploadFaqItem[] = [
  { title: '人工导题和自己上传有什么区别？', content: '自己上传免费，但需要按模板整理；人工导题由工作人员整理，也支持旧版的doc和xls文档。' },
  { title: '可以同时提交几份文档？', content: '一次一份。上一份处理完成后，即可提交下一份。' },
  { title: '导入的试题在哪里查看？', content: '在“我的题库-我上传的题库”中打开题库，即可练习、搜索和编辑。' },
  { title: '别人能看到我的试题吗？', content: '不能。个人题库只有您本人登录后可见。' },
]
