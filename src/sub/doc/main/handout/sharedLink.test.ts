/*
 * Checks how `scene` outweighs the other fields: with `id=` it replaces only the id, otherwise all
 * three, so `client` is emptied if `scene` names none.
 */
import { expect, it } from 'vitest'
import { readLink } from './sharedLink'

it.each([
  [{ id: '5', client: 'ios' }, { id: 5, uid: 0, client: 'ios' }],
  [{ id: '5', scene: 'id=1024' }, { id: 1024, uid: 0, client: '' }],
  [{ scene: '1024_77_ios' }, { id: 1024, uid: 77, client: 'ios' }],
  [{ client: 'ios', scene: '1024_77' }, { id: 1024, uid: 77, client: '' }],
  [{ scene: 'x' }, { id: 0, uid: 0, client: '' }],
])('reads %j', (query, link) => {
  expect(readLink(query)).toEqual(link)
})
