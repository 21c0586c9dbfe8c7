/*
 * Checks when a heading cuts its title.
 */
import { expect, it } from 'vitest'
import { relatedHeading } from './relatedHeading'

const CHINESE = '某施工合同约定的保修期限如下表，低于法定最低保修期限的是'.repeat(3)
const ENGLISH = 'Which of the following organs is <em>not</em> a part of the digestive system?'

// Tags count towards the limit of 56, so the slice of 55 stays whole.
it.each([
  [`<p>${CHINESE}</p>`, CHINESE],
  [ENGLISH, 'Which of the following ...'],
  [ENGLISH.slice(0, 55), 'Which of the following organs is not a part of'],
])('writes the heading for %s', (title, shown) => {
  expect(relatedHeading(title)).toBe(`更多“${shown}”相关的问题`)
})
