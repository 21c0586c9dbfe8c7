import { Pages } from '@/config/pages'
import { UNSENT } from '@/features/ai/chat'
import { storage } from '@/shell/storage'
import { route } from '@/utils/comm/core/route'

/** Opens the AI page with the question in its text field. The user has to send it, because an answer costs a search. */
export function askAi(question: string) {
  if (question) storage.set(UNSENT, question)
  route.toUrl(Pages.AI_WEB_CHAT)
}
