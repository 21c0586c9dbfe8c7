const poorExperience = { subName: '交互体验差', subType: 'poor_experience', explain: '请详细描述使用中碰到的具体问题。' }

/** The topics of feedback, with an explanation of what users should write. */
export const feedbackList = [
  {
    name: '搜题功能',
    type: 'souti',
    kinds: [
      { subName: '找不到试题', subType: 'no_ask', explain: '请提供完整的试题内容或试题图片。' },
      { subName: '答案错误', subType: 'wrong_answer', explain: '请提供答案错误的截图凭证。' },
      poorExperience,
    ],
  },
  {
    name: '题库功能',
    type: 'exam',
    kinds: [
      {
        subName: '搜不到考试',
        subType: 'no_exam',
        explain: '请提供完整的考试或科目名称，如能提供试题资源我们将十分感谢，我们的工作人员将尽快与你联系。',
      },
      { subName: '试题错误', subType: 'wrong_ask', explain: '请提供具体的考试及科目名称，以及错误试题截图等内容。' },
      poorExperience,
    ],
  },
  {
    name: '其他问题',
    type: 'other',
    kinds: [
      { subName: '会员权益', subType: 'vip', explain: '请描述具体的问题内容并提供账号名称及联系方式，以便客服随时与你联系。' },
      { subName: '建议&反馈', subType: 'feedback', explain: '其他方面有不满意的地方或者对我们的产品及服务有好的建议，欢迎留言。' },
    ],
  },
].map(({ name, type, kinds }) => ({ name, kinds: kinds.map(kind => ({ ...kind, type })) }))

export type FeedbackKind = typeof feedbackList[number]['kinds'][number]
