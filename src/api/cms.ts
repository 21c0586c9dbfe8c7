import type { PageQuery, PageResult } from './endpoint'
import { endpoint } from './endpoint'
import type { Article, ArticleGroup } from './material'

interface Section {
  artType: string
  tclassId: number
}

/** Articles. */
export const CMS = {
  GET_GUIDE_NAVIGATE_CHILDREN_BY_TCLASS_ID: endpoint<{ tclassId: number }, { guideList?: ArticleGroup[] }>(
    'cms/article/getGuideNavigateChildrenByTClassId',
  ),
  GET_CHILDREN_CHANNEL_BY_TCLASS_ID: endpoint<Section, { id: number, name: string }[]>('cms/article/getChildrenChannelByTClassId'),
  ARTICLE_PAGE_LIST: endpoint<Section & PageQuery & { channelId?: number }, PageResult<Article>>('cms/article/articlePageList'),
  ARTICLE_DETAIL: endpoint<{ displayId: string }, Article>('cms/article/articleDetail'),
}
