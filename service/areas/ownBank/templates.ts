/** The templates for documents with questions, and the web page that offers them for download. */
import type { Context } from 'hono'
import { html } from 'hono/html'
import type { DraftQuestion } from '@/api/question'
import { hasBlanks, isJudgement } from '@/api/question'
import { FORMAT_EXAMPLE, readQuestions } from '@/api/readQuestions'
import { TEMPLATE_PATHS, uploadExplanation } from '../../content/imports'
import { wordDocument, workbook } from '../../documents/writeDocument'
import { routes } from '../../http/answer'
import { page } from '../../http/pages'

const LETTERS = [...'ABCDEF']
const COLUMNS = ['题目', ...LETTERS.map(letter => `选项${letter}`), '答案', '答案1', '答案2', '答案3', '解析']

function rowOf({ title, questionType, option = {}, strAnswerList = [], jiexiText = '' }: DraftQuestion): string[] {
  const answer = isJudgement(questionType) ? option[strAnswerList[0]] : strAnswerList.join('')
  const answers = hasBlanks(questionType) ? ['', ...strAnswerList] : [answer, '', '', '']
  return [title, ...LETTERS.map(letter => option[letter] ?? ''), ...answers, jiexiText]
}

const download = (c: Context, bytes: Buffer, name: string) => c.body(new Uint8Array(bytes), 200, {
  'content-type': 'application/octet-stream',
  'content-disposition': `attachment; filename*=UTF-8''${encodeURIComponent(name)}`,
})

routes.get(TEMPLATE_PATHS.word, c => download(c, wordDocument(FORMAT_EXAMPLE.split('\n')), '试题模板.docx'))

routes.get(TEMPLATE_PATHS.excel, async c =>
  download(c, await workbook('试题', [COLUMNS, ...readQuestions(FORMAT_EXAMPLE).map(rowOf)]), '试题模板.xlsx'))

routes.get('/site/person/upload', c => c.html(page('上传题库', html`
    ${uploadExplanation.content?.map(line => html`<p>${line}</p>`)}
    <p><a href="/service${TEMPLATE_PATHS.word}">Word模板下载</a> · <a href="/service${TEMPLATE_PATHS.excel}">Excel模板下载</a></p>
    <p><a href="/#/sub/exam_person/main/perAdd/perAdd">在这台电脑上登录并上传</a></p>`)))
