import { layer } from './layer'

const hasCapitalSmallAndDigit = (text: string) => /[A-Z]/.test(text) && /[a-z]/.test(text) && /\d/.test(text)

const isEmptyObject = (value: object) => ('length' in value && value.length === 0) || Object.keys(value).length === 0

/** What users type, and what pages are handed. */
export const test = {
  isMobile: (text: string) => /^1[1-9]\d{9}$/.test(text),
  isSmsCode: (text: string, length = 6) => text.length === length && /^\d+$/.test(text),
  isAccount: (text: string) => text.length >= 3 && text.length <= 20,
  isPassword: (text: string) => /^[A-Za-z\d]{6,16}$/.test(text) && hasCapitalSmallAndDigit(text),
  isPsd: (text: string) => /^.{6,16}$/.test(text),
  isQQ: (text: string) => /^[1-9]\d{4,12}$/.test(text),
  isWeixin: (text: string) => /^[A-Za-z][\w-]{5,19}$/.test(text),
  isEmail: (text: string) => /^[\w.-]+@[\w.-]+\.[A-Za-z]{2,4}$/.test(text),
  /** Its form only: no check digit, and no look at how long the month is. */
  isIdentityCard: (text: string) =>
    /^[1-9]\d{5}(18|19|20)\d{2}(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/.test(text),

  contains: (text: string, part: string) => text.includes(part),
  isArray: (value: unknown) => Array.isArray(value),
  isFunction: (value: unknown) => typeof value === 'function',
  isNumber: (value: unknown) => /^[+-]?(\d+\.?\d*|\.\d+|\d\.\d+e\+\d+)$/.test(String(value)),

  isEmpty(value: unknown) {
    if (typeof value === 'string') return /^[ \t\r\n]*$/.test(value)
    return !value || (typeof value === 'object' && isEmptyObject(value))
  },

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
