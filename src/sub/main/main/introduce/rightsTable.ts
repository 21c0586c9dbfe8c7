import type { RightsByGroup } from '@/api/areas'

/** Whether ordinary users have a right, and whether users with a limited free offer have it. Members have all rights. */
export interface RightRow {
  name: string
  isNoruser: boolean
  isLimituser: boolean
}

const RIGHTS = [
  '学习计划', '每日一练', '每周一测', '考点练习', '智能出题', '题型专练', '顺序练习', '历年真题',
  '真题答案', '模拟考试', '模考答案', '错题集', '收藏夹', '题库笔记', '测试记录',
]
const USUALLY_FREE = ['学习计划', '每日一练', '每周一测', '测试记录']

/** The rights that the service sends, in the order of `RIGHTS`. If the service sends none, ordinary users have `USUALLY_FREE`. */
export function rightsTable({ 普通用户: ordinary, 限免用户: limited }: RightsByGroup): RightRow[] {
  return RIGHTS.filter(name => !ordinary || name in ordinary).map((name) => {
    const isNoruser = ordinary ? ordinary[name] : USUALLY_FREE.includes(name)
    return { name, isNoruser, isLimituser: isNoruser || !!limited?.[name] }
  })
}
