import { Exam } from '@/api'
import type { Endpoint } from '@/api/endpoint'
import type { BankDocument, NewBank, PersonQuestion, Repeatable } from '@/api/ownBank'
import { submit } from '@/features/account/submit'

export const UPLOAD_FAILED = '系统错误，请重新上传'

/**
 * What a page puts into the user's banks. Each gives null once the user has been told why it was not taken.
 * What is then sent again unchanged carries the same key, since it may have been only the reply that was lost.
 */
export function useSaving() {
  let open: { content: string, saveKey: number } | undefined

  async function save<Ask extends Repeatable>(endpoint: Endpoint<Ask, number>, ask: Ask, failure?: string) {
    const content = JSON.stringify(ask)
    if (open?.content !== content) open = { content, saveKey: Date.now() }

    const reply = await submit<Repeatable, number>(endpoint, { ...ask, saveKey: open.saveKey }, { failure })
    if (reply) open = undefined
    return reply
  }

  return {
    createBank: (bank: NewBank) => save(Exam.SAVE_AND_PARSE_USER_TIKU_BY_FILE, bank),
    sendDocument: (document: BankDocument) => save(Exam.SAVE_AND_PARSE_USER_TIKU_BY_FILE, document, UPLOAD_FAILED),
    saveQuestions: (id: number, askList: PersonQuestion[]) => save(Exam.SAVE_USER_TIKU_BY_ASK, { id, askList }, '系统错误，请重试！'),
  }
}
