import { beforeEach, expect, it, vi } from 'vitest'
import { toBase64 } from '@/api/cipher'
import { saveToAlbum } from '@/shell/files'
import { modals, notice } from '@/shell/notice'
import { back } from '@/shell/stack'
import { loginHelper } from '@/utils/bus/comm/loginHelper'
import { $req } from './request'
import { route } from './route'
import { handleWebMsg } from './webMessages'

vi.mock('@/shell/files')
vi.mock('@/shell/stack', { spy: true })
vi.mock('./route')

const PNG = toBase64(new TextEncoder().encode('\x89PNG\r\n\x1a\n rest').slice(1)) // the encoder writes \x89 as two bytes, so the first one is cut off
const save = (base64?: unknown) => handleWebMsg({ method: 'savaUserBack', param: { base64 } })

beforeEach(() => {
  vi.clearAllMocks()
  notice.text = ''
  vi.spyOn(loginHelper, 'checkLogin').mockResolvedValue(true)
  vi.mocked(saveToAlbum).mockResolvedValue(true)
})

it.each([PNG, `data:image/png;base64,${PNG}`])('saves the account picture, then leaves the page', async (base64) => {
  const saved = save(base64)
  const modal = await vi.waitUntil(() => modals[0])
  expect(modal).toMatchObject({ content: '账号密码已保存到您的相册', showCancel: false })
  expect(back).not.toHaveBeenCalled()
  modal.close('confirm')
  await saved
  expect(vi.mocked(saveToAlbum).mock.calls[0][0].type).toBe('image/png')
  expect(back).toHaveBeenCalledOnce()
})

it.each([undefined, '!', btoa('<svg onload="alert(1)">')])('does not save "%s" as a picture', async (base64) => {
  await save(base64)
  expect(saveToAlbum).not.toHaveBeenCalled()
  expect(notice.text).toBe('保存失败，请重试')
})

it('saves nothing for a user who is not logged in', async () => {
  vi.mocked(loginHelper.checkLogin).mockResolvedValue(false)
  await save(PNG)
  expect(saveToAlbum).not.toHaveBeenCalled()
  expect(notice.text).toBe('')
})

it('opens the page of customer service, but never the text of a failure', async () => {
  const post = vi.spyOn($req, 'post')
  post.mockResolvedValueOnce({ resultCode: 'fails', resultMsg: '系统繁忙，请稍后再试' })
  await handleWebMsg({ method: 'toWenTiPage' })
  expect(route.toUrl).not.toHaveBeenCalled()

  post.mockResolvedValueOnce({ resultCode: 'SUCCESS', resultMsg: 'https://example.com/kefu' })
  await handleWebMsg({ method: 'contactCustomer' })
  expect(route.toUrl).toHaveBeenCalledWith('https://example.com/kefu')
})

it.each([
  ['navigateBack', 1, 0],
  ['toBack', 1, 0],
  ['toSuccess', 1, 0],
  ['toLogin', 0, 1],
  ['toString', 0, 0],
  [undefined, 0, 0],
])('"%s" goes back %d times and opens %d pages', async (method, backs, pages) => {
  await handleWebMsg({ method })
  expect(back).toHaveBeenCalledTimes(backs)
  expect(route.toUrl).toHaveBeenCalledTimes(pages)
})
