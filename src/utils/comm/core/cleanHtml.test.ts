/*
 * Tests the cleaner from two sides: hostile samples must lose all but a few elements and
 * attributes, while useful marks must come out as exact HTML. Each case goes through one helper,
 * which puts the returned fragment into a div for queries or serialising. The last two groups
 * cover "<" as a plain sign and sizes that are too large.
 */
import { expect, it } from 'vitest'
import { cleanHtml } from './cleanHtml'
import { hostileTexts } from './cleanHtml.samples'

const clean = (html: string) => {
  const box = document.createElement('div')
  // The base has a path, so the picture cases also show that "/pic/1.png" starts at the root of
  // the server, not below "/api".
  box.append(cleanHtml(html, 'https://bank.example/api'))
  return box
}

const isHarmful = ({ name, value }: Attr) => name !== 'src' || !value.startsWith('https://bank.example/')

it.each(Object.entries(hostileTexts))('removes %s, but keeps the text', (_, html) => {
  const box = clean(html)
  // Without this check, a cleaner that returned nothing at all would pass the two checks below.
  expect(box.textContent).toContain('答案')
  // The boxes that the cleaner puts around tables are left out, because their own `class` would
  // count as a harmful attribute.
  const elements = [...box.querySelectorAll(':not(.table)')]
  expect(elements.filter(element => !/^(a|b|div|img|p|table|tbody|math|mi|mtext)$/.test(element.localName))).toEqual([])
  expect(elements.flatMap(element => [...element.attributes]).filter(isHarmful)).toEqual([])
})

it.each([
  ['marks in the text', 'm<sup>3</sup>、H<sub>2</sub>O、<b>粗</b><u>线</u>', 'm<sup>3</sup>、H<sub>2</sub>O、<b>粗</b><u>线</u>'],
  ['lists', '<ol start="3"><li>三</li></ol>', '<ol start="3"><li>三</li></ol>'],
  ['tables, in a box that scrolls', '<table><tr><td colspan="2">甲</td></tr></table>', '<div class="table"><table><tbody><tr><td colspan="2">甲</td></tr></tbody></table></div>'],
  ['formulas', '<math><mfrac><mi>a</mi><mn>2</mn></mfrac></math>', '<math><mfrac><mi>a</mi><mn>2</mn></mfrac></math>'],
  ['brackets of formulas', '<math><mfenced close=""><mi>a</mi><mi>b</mi></mfenced></math>', '<math><mrow><mo>(</mo><mi>a</mi><mo>,</mo><mi>b</mi><mo></mo></mrow></math>'],
  ['colours', '<span style="COLOR: #ff5c34 !important">红</span>', '<span style="color: #ff5c34">红</span>'],
  ['emphasis marks', '<span style="text-emphasis: dot">字</span>', '<span style="text-emphasis: dot">字</span>'],
  ['sizes, relative to the size of the text', '<span style="font-size:12pt">字</span>', '<span style="font-size: calc(var(--text-px) * 16)">字</span>'],
  ['hidden text hidden', '<i style="display:none">水印</i>', '<i style="display: none">水印</i>'],
  ['black text, but without its colour', '<font color="#000"><b style="color:black;background:#fff">字</b></font>', '<font><b>字</b></font>'],
  ['line ends of plain text', '一、甲\r\n二、乙', '一、甲<br>二、乙'],
  ['line ends between paragraphs as they are', '<p>甲</p>\r\n<p>乙</p>', '<p>甲</p>\n<p>乙</p>'],
  ['the gap in a question on one line', '甲是（ ）。', '甲是（&nbsp;）。'],
  ['a less-than sign', '若a<b，则<sub>1</sub>', '若a&lt;b，则<sub>1</sub>'],
  ['links to the web', '<a href="https://a.example/?q=1" target="_blank">页</a>', '<a href="https://a.example/?q=1">页</a>'],
  ['the text of a link that is not a web address', '<a href="/sub/my">页</a>', '<a>页</a>'],
  ['pictures from the server of the text', '<img src="/pic/1.png" alt="图" width="20">', '<img src="https://bank.example/pic/1.png" alt="图" width="20">'],
  ['pictures without a protocol', '<img src="//img.example/1.png">', '<img src="https://img.example/1.png">'],
  ['pictures whose data is in the text', '<img src="data:image/png;base64,iVBORw0=">', '<img src="data:image/png;base64,iVBORw0=">'],
])('keeps %s', (_, html, result) => {
  // Serialised HTML is compared, so results include the `tbody` that the parser adds. For the size
  // case, 12pt × 4/3 gives the factor 16.
  expect(clean(html).innerHTML).toBe(result)
})

it.each([
  String.raw`P(2<X \leq 2.5)=0.36，则P(X>2.5)`,
  '若a<b 且 c>d',
  'if a<b and c>d',
  '0<x<1，y>2',
  'List<String> 与 #include <stdio.h>',
])('keeps text that only looks like a tag: %s', (text) => {
  // The empty `o:p` has an end tag, so it counts as a tag and is then removed. "<String>" has none
  // and stays as text.
  expect(clean(`<p>${text}<o:p></o:p></p>`).innerHTML).toBe(`<p>${text.replaceAll('<', '&lt;').replaceAll('>', '&gt;')}</p>`)
})

// Two digits pass the pattern for lengths, so 99em becomes 1584 pixels and is then cut to 32, or
// to -32 for a shift down.
it.each([
  ['<sup style="font-size:99em">字</sup>', '<sup style="font-size: calc(var(--text-px) * 32)">字</sup>'],
  ['<b style="vertical-align:-99em">字</b>', '<b style="vertical-align: calc(var(--text-px) * -32)">字</b>'],
  ['<math><mspace height="999em"></mspace></math>', '<math><mspace></mspace></math>'],
])('limits sizes: %s', (html, result) => {
  expect(clean(html).innerHTML).toBe(result)
})
