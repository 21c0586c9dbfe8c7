/*
 * Checks which documents may be uploaded and what the user reads when an upload fails. The first
 * table calls `refusalOf` directly with name, size, kind and phone. The second mounts the
 * component with permission, file picker and request replaced, so that only the handling of the
 * server's reply is exercised.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import * as files from '@/shell/files'
import * as http from '@/shell/http'
import { permision } from '@/utils/bus/comm/permision'
import { layer } from '@/utils/comm/core/layer'
import { refusalOf } from './documentRules'
import uniUpfile from './uniUpfile.vue'

const LIMIT = 15 * 1024 * 1024

// The ending is what follows the last dot, in any case, so "REPORT.v2.TXT" passes and a bare "txt"
// is refused. For "perAdd" on iOS exactly 15,728,640 bytes pass and one more is refused, while
// Android accepts three times that.
it.each([
  ['题目.doc', 1, 'perAdd', 'android', '仅支持docx、xlsx、txt格式'],
  ['a.rar', 1, 'examUpload', 'android', undefined],
  ['a.rar', 1, 'examUpload', 'ios', '仅支持doc、docx、xls、xlsx、txt格式'],
  ['a.xlsx', 1, 'thesisCheck', 'android', '仅支持txt、doc、docx格式'],
  ['a.doc', 1, 'thesisCheck', 'ios', undefined],
  ['REPORT.v2.TXT', LIMIT, 'perAdd', 'ios', undefined],
  ['a.txt', LIMIT + 1, 'perAdd', 'ios', '文件大小超出上限'],
  ['a.txt', 3 * LIMIT, 'perAdd', 'android', undefined],
  ['txt', 1, 'perAdd', 'android', '仅支持docx、xlsx、txt格式'],
] as const)('%s of %i bytes for %s on %s: %s', (name, size, kind, phone, refusal) => {
  expect(refusalOf({ name, size }, kind, phone)).toBe(refusal)
})

// In the second row the code says SUCCESS but nothing came with it, so the user must read 上传失败 and
// not the server's 成功.
it.each([
  [200, { resultCode: 'SECRET_ERROR', resultMsg: '上传密钥错误' }, '上传密钥错误'],
  [200, { resultCode: 'SUCCESS', resultMsg: '成功' }, '上传失败'],
  [200, '<html>', '上传失败'],
  [0, undefined, '上传失败'],
])('shows an error when the upload ends with %i and %j', async (statusCode, data, told) => {
  vi.spyOn(permision, 'isAuthUploadFile').mockResolvedValue(true)
  vi.spyOn(files, 'pickFile').mockResolvedValue(new File(['题'], 'a.txt'))
  vi.spyOn(http, 'httpUpload').mockResolvedValue({ statusCode, data, errMsg: '' })
  const info = vi.spyOn(layer, 'info')
  const upfile = mount(uniUpfile)

  await upfile.vm.choseFile()
  expect(info).toHaveBeenCalledExactlyOnceWith(told)
  // Without a `change` event, the parent never takes a failed upload for a file.
  expect(upfile.emitted('change')).toBeUndefined()
})
