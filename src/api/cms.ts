import type { PageQuery } from './endpoint'
import { endpoint, listEndpoint, pagedEndpoint, partEndpoint } from './endpoint'
import type { Article, ArticleGroup } from './material'

interface Section {
  artType: string
  tclassId: number
}

/** Articles. */
export const CMS = {
  GET_GUIDE_NAVIGATE_CHILDREN_BY_TCLASS_ID: partEndpoint<{ tclassId: number }, { guideList?: ArticleGroup[] }>(
    'cms/article/getGuideNavigateChildrenByTClassId',
  ),
  GET_CHILDREN_CHANNEL_BY_TCLASS_ID: listEndpoint<Section, { id: number, name: string }>('cms/article/getChildrenChannelByTClassId'),
  ARTICLE_PAGE_LIST: pagedEndpoint<Section & PageQuery & { channelId?: number }, Article>('cms/article/articlePageList'),
  ARTICLE_DETAIL: endpoint<{ displayId: string }, Article>('cms/article/articleDetail'),
}
