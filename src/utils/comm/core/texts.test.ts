/*
 * Checks the text helpers with input as it arrives in practice: HTML with mixed case and missing
 * quotes, pasted phone numbers and whole SMS messages. The two finders must return the original
 * text, blanks included, when they find nothing.
 */
import { expect, it } from 'vitest'
import { autoImg, phoneIn, replaceHtml, smsCodeIn, trim } from './texts'

it('fits pictures to the screen, whatever size they were given', () => {
  const fitted = autoImg('<p Width="900"><IMG src="a.png" height="20" width=800></p>')
  // Parsing the result shows that the style really lands on the picture, which a comparison of
  // texts would not.
  const box = document.createElement('div')
  box.innerHTML = fitted
  const picture = box.querySelector('img')!
  expect(picture.style.maxWidth).toBe('100%')
  expect(picture.style.height).toBe('auto')
  // The added style contains "height:" with a colon, so only leftover attributes can match.
  expect(fitted).not.toMatch(/(width|height)=/i)
})

it('removes all tags and blanks from a text', () => {
  expect(replaceHtml('<p\nclass="stem">a&nbsp; b</p>\r\n\t<br/>c')).toBe('abc')
  expect([autoImg(null), replaceHtml(undefined)]).toEqual(['', ''])
})

it.each([
  ['all', 'ab'],
  ['left', 'a b '],
  ['right', ' a b'],
  [undefined, 'a b'],
] as const)('trims "%s": "%s"', (kind, text) => {
  expect(trim(' a b ', kind)).toBe(text)
})

// Full-width digits become plain ones through NFKC, and invisible direction marks are dropped
// before matching.
it.each([
  '13812345678',
  '+86 138-1234 5678',
  '0086 138 1234 5678',
  '(+86)138.1234.5678',
  '86 13812345678',
  '＋８６　１３８１２３４５６７８',
  '\u202a138\u00a01234\u00a05678\u202c',
  '13812345678。',
])('finds the phone number in "%s"', (text) => {
  expect(phoneIn(text)).toBe('13812345678')
})

// Letters and "@" survive the cleaning, so an e-mail address that starts with a phone number does
// not match.
it.each(['+1 415-555-2671', '13812345678@139.com', '13812345678@', '138123456789', '010-1234 5678', 'THZ13812345678', ' lin'])('leaves "%s" as it is', (text) => {
  expect(phoneIn(text)).toBe(text)
})

// Six digits standing alone win, otherwise the phone number in the third row would yield "138123".
// "7205512" has no such group, so its first six digits are taken.
it.each([
  [' 720551', '720551'],
  ['【题海舟】720551（5分钟内有效）', '720551'],
  ['SMS to 13812345678: 您的验证码是720551，5分钟内有效。', '720551'],
  ['Your code is ７２０５５１', '720551'],
  ['验证码：7205', '验证码：7205'],
  ['7205512', '720551'],
])('reads "%s" as the SMS code "%s"', (text, code) => {
  expect(smsCodeIn(text)).toBe(code)
})
