import { showFirstError } from '@/composables/showFirstError'
import { test } from '@/utils/comm/core/test'

/** True for a good password that was typed twice alike; else the user is told what is wrong. */
export const checkNewPassword = (password: string, repeated: string) => test.checkPass(password)
  && !showFirstError([[!repeated, '请确认密码'], [repeated !== password, '两次密码输入不一致']])

/** True when a code by SMS was asked for and typed; else the user is told what is missing. */
export const checkSmsCode = (isSent: boolean, code: string) => !showFirstError([[!isSent, '请先获取验证码'], [!code, '请输入验证码']])
