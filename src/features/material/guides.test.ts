import { expect, it } from 'vitest'
import { addressOf, groupOfArticles, groupOfTag } from './guides'

const DETAIL = '/sub/doc/main/guideDetail/guideDetail'
const TAGS = [{ tagName: '流程', urlCode: 'a1', urlType: 1 }, { tagName: '官网', urlCode: 'https://example.com', urlType: 2 }]
const GUIDES = [{ guideName: '条件', guideCode: 'b2' }]

it.each([
  ['to its tags, even if it also has guides', groupOfTag({ tagName: '', tageList: TAGS, examGuides: GUIDES }), [`${DETAIL}?code=a1`, 'https://example.com']],
  ['to its guides, if it has no tags', groupOfTag({ tagName: '', tageList: [], examGuides: GUIDES }), [`${DETAIL}?code=b2`]],
  ['to nothing, if it has only a title', groupOfTag({ tagName: '' }), []],
  [
    'to its articles, by the file name in each link',
    groupOfArticles({ title: '', contentList: [{ title: '', link: 'https://a.example/x/77.v2.html' }, { title: '' }] }),
    [`${DETAIL}?code=77`, undefined],
  ],
])('a group of guides links %s', (_, { links }, addresses) => {
  expect(links.map(addressOf)).toEqual(addresses)
})
