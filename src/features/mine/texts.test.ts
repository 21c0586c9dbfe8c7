/*
 * Checks both text helpers at their edges, such as the last byte below a unit.
 */
import { expect, it } from 'vitest'
import { paragraphsOf, sizeText } from './texts'

it.each([[0, '0B'], [1023, '1023B'], [1024, '1KB'], [1536, '1.5KB'], [1048575, '1023.99KB'], [1048576, '1M']])(
  'shows %i bytes as %s',
  (bytes, text) => expect(sizeText(bytes)).toBe(text),
)

// An uppercase `<BR/>` separates paragraphs, but `<BR>` without a slash stays in the text.
it.each([
  ['', []],
  ['一</br>二<BR/>三', ['一', '二', '三']],
  ['<br>', ['', '']],
  ['一<BR>二', ['一<BR>二']],
])('splits %j into %j', (text, paragraphs) => expect(paragraphsOf(text)).toEqual(paragraphs))
