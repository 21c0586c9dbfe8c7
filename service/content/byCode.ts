import { aiAnswers } from './aiAnswers'

/** Ads and other content that pages ask for by code: lists, records or texts. A code that is missing has no content. */
export const contentByCode = (pictures: string): Record<string, unknown> => ({
  thz_thzapp_sysconfig: { shareSceneId: 1, shareExamSceneId: 2, orderPayTitle: '同考试的其他科目' },
  thz_pcairecommend: Object.keys(aiAnswers).map(title => ({ title })),
  thz_myIndex: [
    { imgUrl: `${pictures}/souti/ai_banner.png`, url: '/sub/souti/main/searchAiApp/searchAiApp', adKey: 'ai', isAdMark: 1, closeday: 7 },
  ],
})
