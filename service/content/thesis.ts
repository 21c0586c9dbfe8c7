/** The thesis checks on sale. All of them compare a thesis with the service's own texts, but they report matches of different lengths. */
import type { ThesisFaqItem, ThesisVersion } from '@/api/lunwen'

export interface CheckVersion extends ThesisVersion {
  /** The number of equal characters in a row that count as a match. */
  shortestMatch: number
}

export interface CheckPlatform {
  id: number
  code: string
  name: string
  versions: CheckVersion[]
}

export const checkPlatforms: CheckPlatform[] = [
  {
    id: 1, code: 'zx', name: '知行',
    versions: [
      { id: 11, name: '本科版', price: 150, shortestMatch: 13 },
      { id: 12, name: '硕博版', price: 300, shortestMatch: 10 },
    ],
  },
  { id: 2, code: 'mh', name: '墨衡', versions: [{ id: 21, name: '初稿版', price: 100, shortestMatch: 20 }] },
  { id: 3, code: 'ys', name: '云溯', versions: [{ id: 31, name: '严格版', price: 380, shortestMatch: 8 }] },
]

const checks = checkPlatforms.flatMap(platform => platform.versions.map(version => ({ platform, version })))

export const checkOf = (versionId: number) => checks.find(({ version }) => version.id === Number(versionId))

export const COMPARED_WITH = '本平台的学习资料、试题解析和考试指南，不含期刊、学位论文和互联网内容'

export const thesisFaq: ThesisFaqItem[] = [
  { label: '检测结果和学校的一样吗？', hover: `不一样。比对范围是${COMPARED_WITH}，结果仅供自查，不能代替学校的检测。` },
  { label: '如何计费？', hover: '按字数计费，不足千字按千字计算。空格和换行不计入字数。' },
  { label: '多久出报告，保留多久？', hover: '付款后通常1分钟内完成。报告保留7天，请在“我的报告”中及时下载。' },
  { label: '我的论文会被别人看到吗？', hover: '不会。论文不会加入比对库，只有拿到报告链接的人才能打开报告，请勿随意转发。' },
]
