import { Pages } from '@/config/pages'
import { route } from '@/utils/comm/core/route'

/** Opens the AI with the question in its field; the user sends it, since an answer costs a search. */
export const askAi = (question: string) => route.toUrl(Pages.AI_WEB_CHAT, { param: { question: question || undefined } })
