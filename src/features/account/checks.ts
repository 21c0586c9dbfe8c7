import { showFirstError } from '@/composables/showFirstError'
import { test } from '@/utils/comm/core/test'

/** Returns true if the password is valid and was typed twice. Otherwise tells the user what is wrong. */
export const checkNewPassword = (password: string, repeated: string) => test.checkPass(password)
  && !showFirstError([[!repeated, '请确认密码'], [repeated !== password, '两次密码输入不一致']])

/** Returns true if an SMS code was requested and typed. Otherwise tells the user what is missing. */
export const checkSmsCode = (isSent: boolean, code: string) => !showFirstError([[!isSent, '请先获取验证码'], [!code, '请输入验证码']])
