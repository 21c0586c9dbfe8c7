/** Loads the guides for the pages. Depending on the brand, the service stores them as guides or as articles. */
import { CMS, Exam } from '@/api'
import type { PageQuery, PageResult } from '@/api/endpoint'
import type { Article, ArticleGroup, GuideDetail, GuideTag, Vote } from '@/api/material'
import { isRegionFirst } from '@/config/brand'
import { materialBrand } from '@/config/materialBrand'
import { Pages } from '@/config/pages'
import { siteConfig } from '@/config/siteConfig'
import { addQuery } from '@/shell/address'
import { $cache } from '@/utils/cache/userCache'
import { $req } from '@/utils/comm/core/request'
import { examIdIn } from './classPath'

export interface GuideRow {
  code: string
  title: string
  date: string
}

export interface Guide extends GuideRow {
  id: number
  html: string
  vote?: Vote | ''
  files: NonNullable<GuideDetail['materials']>
  /** The exam and the subject whose tags and papers are shown with the guide. Articles have neither. */
  related?: { examId: number, tclassId: number }
}

/** A link to the guide with this `code`, or else to the `address`. */
export interface GuideLink {
  text: string
  code?: string
  address?: string
}

export interface GuideGroup {
  title: string
  links: GuideLink[]
  /** The links are tags, which are short enough for the tabs above a guide. */
  isTagged?: boolean
}

/** All functions return null if the request has failed. */
interface GuideSource {
  types: () => Promise<{ id: number, text: string }[] | null>
  page: (typeId: number | '', query: PageQuery) => Promise<PageResult<GuideRow> | null>
  groups: (examId?: number) => Promise<GuideGroup[] | undefined | null>
  guide: (code: string) => Promise<Guide | 'missing' | null>
}

export const addressOf = ({ code, address }: Omit<GuideLink, 'text'>) =>
  code ? addQuery(Pages.GUIDE, { code }) : address

const TO_GUIDE = 1

export function groupOfTag({ tagName: title, tageList, examGuides }: GuideTag): GuideGroup {
  if (!tageList?.length) {
    return { title, links: examGuides?.map(({ guideName, guideCode }) => ({ text: guideName, code: guideCode })) ?? [] }
  }

  const links = tageList.map(({ tagName: text, urlCode, urlType }) =>
    Number(urlType) === TO_GUIDE ? { text, code: urlCode } : { text, address: urlCode })
  return { title, links, isTagged: true }
}

export const groupOfArticles = ({ title, contentList }: ArticleGroup): GuideGroup =>
  ({ title, links: contentList?.map(({ title: text, link }) => ({ text, code: link?.split('/').at(-1)!.split('.')[0] })) ?? [] })

const dayOf = (time?: string) => time?.slice(0, 10) ?? ''
const region = () => $cache.getProvince().code ?? ''
const isMissing = (resultCode: string | number) => resultCode === 'SUCCESS' || resultCode === 'NOT_FOUND'

/** Brands on which users first choose a region have only one exam. On all others, 0 means the user's exam. */
const listedExam = isRegionFirst() ? siteConfig.examClassId : 0

const fromGuides: GuideSource = {
  async types() {
    const types = await $req.getData(Exam.GET_GUIDE_TYPE_LIST, { examId: listedExam })
    return types && types.flatMap(({ id, typeName }) => typeName ? { id, text: typeName } : [])
  },

  async page(guideTypeId, query) {
    const page = await $req.getData(Exam.GET_GUIDE_LIST, { ...query, examId: listedExam, guideTypeId, provinceCode: region() })
    return page && { ...page, datas: page.datas.map(row => ({ code: row.guideCode, title: row.guideTitle, date: dayOf(row.addTime) })) }
  },

  async groups(examId = 0) {
    const reply = await $req.getData(Exam.GET_EXAM_TAGS, { examId, provinceCode: region() })
    return reply && (reply.examGuideTags ?? []).map(groupOfTag)
  },

  async guide(guideCode) {
    const { resultCode, model } = await $req.post(Exam.GET_GUIDE_DETAIL, { guideCode })
    if (!model?.examGuide?.id) return isMissing(resultCode) ? 'missing' : null

    const { id, guideCode: code, guideTitle: title, guideContent: html, updown: vote } = model.examGuide
    const { addTime, tclassPath, tclassId } = model.examGuide
    const related = { examId: examIdIn(tclassPath), tclassId }
    return { id, code, title, html, vote, date: dayOf(addTime), files: model.materials ?? [], related }
  },
}

const section = () => ({ artType: 'kaoshizhinan', tclassId: $cache.getExamClass(true)?.sid ?? 0 })

const rowOf = ({ displayId: code, title, pubTime: { date } = {} }: Article): GuideRow =>
  ({ code, title, date: date ? `${date.year}/${date.month}/${date.day}` : '' })

const fromArticles: GuideSource = {
  async types() {
    const channels = await $req.getData(CMS.GET_CHILDREN_CHANNEL_BY_TCLASS_ID, section())
    return channels && channels.map(({ id, name }) => ({ id, text: name }))
  },

  async page(typeId, query) {
    const page = await $req.getData(CMS.ARTICLE_PAGE_LIST, { ...section(), ...query, channelId: typeId || undefined })
    return page && { ...page, datas: page.datas.map(rowOf) }
  },

  async groups() {
    const reply = await $req.getData(CMS.GET_GUIDE_NAVIGATE_CHILDREN_BY_TCLASS_ID, { tclassId: section().tclassId })
    return reply && (reply.guideList ?? []).map(groupOfArticles)
  },

  async guide(displayId) {
    const { resultCode, model } = await $req.post(CMS.ARTICLE_DETAIL, { displayId })
    if (!model?.id) return isMissing(resultCode) ? 'missing' : null

    const html = [model.detail?.content, model.detail?.guideContent].filter(Boolean).join('')
    return { ...rowOf(model), id: model.id, html, vote: model.updown, files: [] }
  },
}

export const guides = materialBrand.keepsGuidesAsArticles ? fromArticles : fromGuides
