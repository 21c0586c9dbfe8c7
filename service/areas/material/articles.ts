/** Answers for the brand that asks for the guides as articles. */
import { CMS } from '@/api'
import type { Article } from '@/api/material'
import type { Guide } from '../../content/guides'
import { guideTypes } from '../../content/guides'
import { pageOf } from '../../database/paging'
import { answer } from '../../http/answer'
import { dateTime } from '../../time'
import { findGuide, guideGroups, guidesOfType, voteOn } from './guides'

/**
 * ARTICLE_DETAIL finds a guide by its displayId, so this must stay the plain guide id as a string.
 */
const articleOf = ({ id, title, addTime }: Guide): Article => ({ id, displayId: String(id), title, pubTime: dateTime(addTime) })

answer(CMS.GET_CHILDREN_CHANNEL_BY_TCLASS_ID, () => guideTypes)

// pageOf needs the whole list, because it also supplies the total count.
answer(CMS.ARTICLE_PAGE_LIST, ({ tclassId, channelId, pageNum, pageSize }) =>
  pageOf(guidesOfType(tclassId, channelId).map(articleOf), pageNum, pageSize))

// The title of an entry is the tag of the guide, not its title, and the link is built from the id:
// guide 12 leads to /kaoshizhinan/12.html.
answer(CMS.GET_GUIDE_NAVIGATE_CHILDREN_BY_TCLASS_ID, ({ tclassId }) => ({
  guideList: guideGroups(tclassId).map(({ name, guides }) =>
    ({ title: name, contentList: guides.map(({ id, tag }) => ({ title: tag, link: `/kaoshizhinan/${id}.html` })) })),
}))

answer(CMS.ARTICLE_DETAIL, ({ displayId }, call) => {
  const guide = findGuide(displayId)
  return { ...articleOf(guide), detail: { content: guide.text }, updown: voteOn(guide, call) }
})
