import { endpoint } from './endpoint'

/** Articles. */
export const CMS = {
  GET_GUIDE_NAVIGATE_CHILDREN_BY_TCLASS_ID: endpoint('cms/article/getGuideNavigateChildrenByTClassId'),
  GET_CHILDREN_CHANNEL_BY_TCLASS_ID: endpoint('cms/article/getChildrenChannelByTClassId'),
  ARTICLE_PAGE_LIST: endpoint('cms/article/articlePageList'),
  ARTICLE_DETAIL: endpoint('cms/article/articleDetail'),
}
