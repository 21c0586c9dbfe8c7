import type { Phone } from './phone'
import { expect } from './phone'

/** On Android, the user has to agree before the first upload. */
export async function uploadThesis({ top, page, os }: Phone, file: string | { name: string, mimeType: string, buffer: Buffer }) {
  page.once('filechooser', chooser => chooser.setFiles(file))
  const isAgreed = await page.evaluate(() => 'upload_file_auth_tip' in localStorage)
  await top.getByRole('button', { name: '点击上传文档' }).click()
  if (os === 'android' && !isAgreed) await page.getByRole('button', { name: '确定', exact: true }).click()
}

/** Fills in the whole form, so that the order only has to be paid. */
export async function fillInThesis(phone: Phone) {
  const { top } = phone
  await top.getByRole('button', { name: '继续使用' }).click()
  await top.getByLabel('论文题目').fill('小型工程项目的进度管理研究')
  await top.getByLabel('论文作者').fill('李小雷')
  await top.getByLabel('短信提醒').fill('138 0000 1001')
  await uploadThesis(phone, 'samples/thesis.txt')
  await expect(top.getByText('应付：3元')).toBeVisible()
}
