import type { Phone } from './phone'
import { expect } from './phone'

/** The first upload on Android has to be agreed to. */
export async function uploadThesis({ top, page, os }: Phone, file: string | { name: string, mimeType: string, buffer: Buffer }) {
  page.once('filechooser', chooser => chooser.setFiles(file))
  const isAgreed = await page.evaluate(() => 'upload_file_auth_tip' in localStorage)
  await top.getByRole('button', { name: '点击上传文档' }).click()
  if (os === 'android' && !isAgreed) await page.getByRole('button', { name: '确定', exact: true }).click()
}

/** From the page as it opens to an order that only has to be paid. */
export async function fillInThesis(phone: Phone) {
  const { top } = phone
  await top.getByRole('button', { name: '继续使用' }).click()
  await top.getByLabel('论文题目').fill('小型工程项目的进度管理研究')
  await top.getByLabel('论文作者').fill('李小雷')
  await uploadThesis(phone, 'samples/thesis.txt')
  await expect(top.getByText('应付：3元')).toBeVisible()
}
