import { layer } from './layer'

export const hasCapitalSmallAndDigit = (text: string) => /[A-Z]/.test(text) && /[a-z]/.test(text) && /\d/.test(text)

/** Checks for texts that users type, and for values that pages receive. */
export const test = {
  isNumber: (value: unknown) => /^[+-]?(\d+\.?\d*|\.\d+|\d\.\d+e\+\d+)$/.test(String(value)),

  /** Tells the user what is wrong. */
  checkMobile(text: string) {
    const phone = text.trim()
    if (/^1\d{10}$/.test(phone)) return true

    layer.info(phone ? '请输入正确的手机号' : '请输入手机号码')
    return false
  },

  /** Tells the user what is wrong. */
  checkPass(text: string) {
    if (/^[A-Za-z\d]{8,20}$/.test(text) && hasCapitalSmallAndDigit(text)) return true

    if (!text) layer.info('请输入密码')
    else if (text.length < 8) layer.info('请至少输入8位密码')
    else layer.info('密码必须为由数字、大小写字母组成的8-20位字符')
    return false
  },
}
