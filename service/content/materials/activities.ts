/** Packages of materials that a group of friends gets for free. */
import { classById } from '../catalogue'
import { knowledgePoints } from '../questions'
import type { Material } from '.'
import { materialsIn, MaterialType } from '.'
import { list, p } from './studyNotes'

export interface Activity {
  id: number
  subjectId: number
  name: string
  keyword: string
  description: string
  /** The number of members that the group needs, including the user who starts it. */
  places: number
  /** The number of days for which the materials can be used. */
  days: number
  contents: Material[]
}

function activitiesFor(subjectId: number): Activity[] {
  const { shortName } = classById(subjectId)!
  const priced = materialsIn(subjectId).filter(({ price, kind }) => price && kind !== 'paper')
  return [
    {
      id: subjectId * 1000 + 801, subjectId, places: 3, days: 90,
      name: `${shortName}高分冲刺资料包`,
      keyword: '3人成团 · 每人一份',
      description: '各章通关宝典一次集齐，考点和例题对照着读。邀请2位好友一起参团，成团后每个人都能免费领取。',
      contents: priced.filter(({ type }) => type === MaterialType.cram),
    },
    {
      id: subjectId * 1000 + 802, subjectId, places: 2, days: 90,
      name: `${shortName}例题精解资料包`,
      keyword: '2人成团 · 可下载打印',
      description: '按考点编排的例题和解析，打印出来就是一本练习册。邀请1位好友参团，两个人都能免费领取。',
      contents: priced.filter(({ type }) => type === MaterialType.download),
    },
  ]
}

export const activities = [...knowledgePoints.keys()].flatMap(activitiesFor)

export const activityById = (id: number | string) => activities.find(activity => activity.id === Number(id))

export const activitySummary = ({ contents, days }: Activity) =>
  p('<b>资料包内容</b>') + list(...contents.map(({ title }) => title)) + p(`成团后放入“我的资料”，${days}天内有效。`)

export const ACTIVITY_RULE = list(
  '选择一个资料包开团，把邀请卡片或海报分享给好友。',
  '好友登录后点击“立即参与拼团”即可参团，同一个团每人只能参加一次。',
  '人数凑齐即拼团成功，团长和每位团员都免费获得资料包，可在“我的资料”中查看。',
  '每轮拼团24小时，到时未成团的自动进入下一轮，已参团的好友不会丢失。',
  '已经拥有的资料包不能再次开团，但仍可以帮好友参团。',
)
