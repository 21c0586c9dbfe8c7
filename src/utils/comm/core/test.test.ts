/*
 * Runs tables of sample texts and values through the app's input checks, which it takes from the
 * shared `services.$u` object as pages do. The first table pairs good and bad texts for each
 * yes-or-no check, the second covers values that are not texts. The last one also compares the
 * message that the user gets, which it reads from the shared `notice`.
 */
import { expect, it } from 'vitest'
import { notice } from '@/shell/notice'
import { services } from '@/utils/examApp'

const { test } = services.$u

/**
 * Turns the name of a member that does not take a text and return a boolean into `never`, so a
 * table row cannot name it by mistake.
 */
type Check = { [Name in keyof typeof test]: (typeof test)[Name] extends (text: string) => boolean ? Name : never }[keyof typeof test]

// Many rows sit on a limit: 20 characters pass as an account and 21 do not. With an exponent,
// `isNumber` wants one digit before the point, so "1.5e+10" passes and "12.5e+10" does not.
it.each<[Check, string[], string[]]>([
  ['isMobile', ['13812345678'], ['10812345678', '1381234567', '138123456789', '23812345678']],
  ['isSmsCode', ['012345'], ['01234', '0123456', '01234a']],
  ['isAccount', ['王小明', 'a'.repeat(20)], ['ab', 'a'.repeat(21)]],
  ['isPassword', ['Abc123', 'A1'.padEnd(16, 'b')], ['abc123', 'ABC123', 'Abcdef', 'Abc12', 'Abc123!', 'A1'.padEnd(17, 'b')]],
  ['isPsd', ['密码 123'], ['12345', '123\n456', '1'.repeat(17)]],
  ['isNumber', ['12', '-12.', '+.5', '12.5', '1.5e+10'], ['', ' 12', '12px', '1e5', '.', '12.5e+10']],
  ['isQQ', ['10000', '1234567890123'], ['01234', '1234', '12345678901234']],
  ['isWeixin', ['abc-_1', 'a'.repeat(20)], ['abcde', '1abcde', 'a'.repeat(21)]],
  ['isEmail', ['li.lei-1@mail.example.cn'], ['li@example', 'li@@example.cn', '@example.cn', 'li@example.abcde']],
  ['isIdentityCard', ['11010519491231002X', '110105202402300021'], ['01010519491231002X', '110105194913310021', '11010519491231002', '110105214912310021']],
  ['isEmpty', ['', ' \t\r\n'], ['0', ' a ']],
])('%s accepts %j and refuses %j', (name, good, bad) => {
  const check = test[name]
  // Comparing the list of wrongly refused texts with an empty one makes a failure name exactly
  // those texts.
  expect(good.filter(text => !check(text))).toEqual([])
  expect(bad.filter(text => check(text))).toEqual([])
})

it.each([
  [[undefined, null, false, 0, NaN, [], {}], true],
  [[true, 1, [0], { id: 0 }, () => {}], false],
])('%j: empty is %s', (values, empty) => {
  for (const value of values) expect(test.isEmpty(value)).toBe(empty)
})

// `checkMobile` trims and then wants only a 1 and ten more digits, so " 10812345678 " passes here
// although `isMobile` refuses that number. `checkPass` does not trim: the blank after "Abcdef12"
// makes it fail.
it.each<['checkMobile' | 'checkPass', string, string]>([
  ['checkMobile', '  ', '请输入手机号码'],
  ['checkMobile', '1381234567', '请输入正确的手机号'],
  ['checkMobile', ' 10812345678 ', ''],
  ['checkPass', '', '请输入密码'],
  ['checkPass', 'Ab1', '请至少输入8位密码'],
  ['checkPass', 'abcdefgh', '密码必须为由数字、大小写字母组成的8-20位字符'],
  ['checkPass', 'Abcdef12 ', '密码必须为由数字、大小写字母组成的8-20位字符'],
  ['checkPass', 'Abcdef12', ''],
])('%s of "%s" tells the user: "%s"', (name, text, message) => {
  // The notice outlives a case, so an old message would break the rows that expect none.
  notice.text = ''
  expect(test[name](text)).toBe(message === '')
  expect(notice.text).toBe(message)
})
