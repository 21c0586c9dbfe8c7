import type { PayTip } from '@/api/popups'

/** The texts of the dialog that explains each kind of purchase. Only some brands show it. */
export const payTips: PayTip[] = [
  {
    type: 'tiku',
    content: '开通题库后，本科目的试题和解析都可以不限次数使用。',
    features: ['历年真题', '模拟试卷', '考点练习', '错题重练', '核心母题', '知识集锦'],
    sids: [101],
  },
  { type: 'paper', content: '这套试卷需要购买后才能作答。', features: ['整卷计时作答', '逐题答案解析'] },
  { type: 'secretPaper', content: '考前密卷按今年的大纲命制，购买后即可作答。', features: ['考前冲刺', '逐题答案解析'] },
  { type: 'jdmt', content: '核心母题按考点精选，做会一道，就会一类。', features: ['高频考点', '逐题精讲'], confirmText: '了解详情' },
  { type: 'ask', content: '搜题次数已用完，购买搜题卡后可以继续查看答案。', features: ['答案与解析', '拍照、语音搜题'] },
  { type: 'material', content: '这份资料需要购买后才能阅读全文。', features: ['分章节阅读', '笔记与书签'] },
  { type: 'course', content: '购买课程后，可以在有效期内学习全部课时。', features: ['全部课时', '配套讲义', '倍速播放', '随堂笔记'] },
]
