/*
 * Checks which exam `listedExam` picks from the address, the stored exam and the brand's order,
 * and which stored fields it may mix in.
 */
import { expect, it } from 'vitest'
import type { Query } from '@/shell/address'
import type { ExamClass } from '@/utils/cache/records'
import { listedExam } from './listedExam'

const record = { cid: 60, cname: '高校', sid: 601, sname: '思政', isCollege: 1 }
const stored = { ...record, mid: 9 } as ExamClass

// In the second case, '601' becomes the number 601 and equals the stored `sid`, so the empty
// `cname` is filled from storage. In the third, 101 differs, so missing fields become 0 or ''.
it.each<[string, Query, object]>([
  ['the stored exam if the address names no exam', {}, { id: 601, record, isOther: false }],
  ['the stored exam, with the stored values of fields that the address lacks', { sid: '601', cname: '' }, { id: 601, record, isOther: false }],
  [
    'another exam, without any values of the stored exam',
    { sid: '101', sname: '二建' },
    { id: 101, record: { cid: 0, cname: '', sid: 101, sname: '二建', isCollege: 0 }, isOther: true },
  ],
])('lists %s', (_, query, listed) => {
  expect(listedExam(query, stored)).toEqual(listed)
})

it('lists the exam in the address if the brand uses the stored exam but none is stored', () => {
  expect(listedExam({ sid: '101' }, null, 'tag').id).toBe(101)
})

// `mid` is 9 and `sid` is 601, so the result shows which one was used.
it('lists the stored major if the brand orders exams by school', () => {
  expect(listedExam({ sid: '101' }, stored, 'school').id).toBe(9)
})
