import type { IntroPage } from '@/api/areas'

/** The rights that the introduction compares, each with the mode of practice that it needs. Everybody has a right without a mode. */
export const namedRights: Record<string, string> = {
  学习计划: '',
  每日一练: 'mryl',
  每周一测: 'mzyc',
  考点练习: 'kdlx',
  智能出题: 'znct',
  题型专练: 'txzl',
  顺序练习: 'sxlx2',
  历年真题: 'lnzt',
  真题答案: 'lnzt',
  模拟考试: 'mnsj',
  模考答案: 'mnsj',
  错题集: 'ctj',
  收藏夹: 'scj',
  题库笔记: 'tkbj',
  测试记录: 'csjl',
}

/** The pages after the table of rights. */
export const introPages: IntroPage[] = [
  {
    name: '考点练习',
    content: '试题按考试大纲分到章、节和考点。学完一节就练一节，每个考点做了多少、对了多少都看得见，薄弱的地方一眼就能找到。',
    subTitle: '在题库首页点“考点练习”，选一个考点开始',
    module: 50571,
  },
  {
    name: '每日一练',
    content: '每天一组新题，几分钟就能做完。连续练习会记在打卡日历里，帮你把备考变成习惯。',
    subTitle: '在题库首页点“每日一练”，做完即打卡',
    imgUrl: '/service/pictures/ad-daily.svg',
    module: 50572,
  },
  {
    name: '模拟考试',
    content: '模拟卷按题型组卷，历年真题按年份整理。限时作答，交卷后立即得到成绩报告和逐题解析。',
    subTitle: '点“模拟试卷”或“历年真题”，选一套试卷',
    imgUrl: '/service/pictures/ad-mock.svg',
    module: 50573,
  },
  {
    name: '错题集',
    content: '做错的题自动收进错题集，可以按考点或题型重做。记忆会随时间变淡，隔几天再做一遍，才记得牢。',
    subTitle: '点“错题集”，把错题重做到全对',
    imgUrl: '/service/pictures/forgetting-curve.svg',
    module: 50574,
  },
]
