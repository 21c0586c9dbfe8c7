import { Pages } from '@/config/pages'
import { UNSENT } from '@/features/ai/chat'
import { storage } from '@/shell/storage'
import { route } from '@/utils/comm/core/route'

/** Opens the AI with the question in its field; the user sends it, since an answer costs a search. */
export function askAi(question: string) {
  if (question) storage.set(UNSENT, question)
  route.toUrl(Pages.AI_WEB_CHAT)
}
