import { expect, it } from 'vitest'
import { autoImg, replaceHtml, trim } from './texts'

it('fits pictures to the screen, whatever size they were given', () => {
  const fitted = autoImg('<p Width="900"><IMG src="a.png" height="20" width=800></p>')
  const box = document.createElement('div')
  box.innerHTML = fitted
  const picture = box.querySelector('img')!
  expect(picture.style.maxWidth).toBe('100%')
  expect(picture.style.height).toBe('auto')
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
