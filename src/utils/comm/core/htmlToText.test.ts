/*
 * Compares whole strings after cleaning and flattening, so one blank, tab or line end too many
 * fails a case.
 */
import { expect, it } from 'vitest'
import { htmlToText } from './htmlToText'

it.each([
  ['blanks', 'A large  building&nbsp;site<b> is</b> big', 'A large building site is big'],
  ['paragraphs and breaks', '<p>一、甲</p>\n<p>二、<br/>乙</p><ul><li>丙</li></ul>', '一、甲\n二、\n乙\n丙'],
  ['the line ends of plain text', '甲\r\n乙', '甲\n乙'],
  ['cells of a table', '<table><tr><td>甲</td><td>1</td></tr><tr><td>乙</td><td>2</td></tr></table>', '甲\t1\n乙\t2'],
  ['less and greater', '若 x < 5 且 y > 1，则 a&lt;b', '若 x < 5 且 y > 1，则 a<b'],
  ['small digits', '10<sup>-3</sup>m<sup>2</sup>，H<sub>2</sub>O，f<sub>cu</sub>，e<sup>x+1</sup>，e<sup>2x</sup>', '10⁻³m²，H₂O，fcu，e^(x+1)，e^(2x)'],
  ['formulas', '<math><mfrac><mrow><mi>a</mi><mo>+</mo><mn>1</mn></mrow><mn>2</mn></mfrac><msup><mi>b</mi><mn>2</mn></msup></math>', '(a+1)/2b²'],
  ['nothing that is hidden or runs', '甲<i style="display:none">水印</i><script>alert(1)</script><img src="x" onerror="alert(1)">', '甲'],
  ['an empty text when there is no HTML', null, ''],
])('keeps %s', (_, html, text) => {
  // Small signs are used only if every character has one: "-3" becomes "⁻³", but "x+1" has no
  // small "x" and becomes "^(x+1)".
  expect(htmlToText(html)).toBe(text)
})
