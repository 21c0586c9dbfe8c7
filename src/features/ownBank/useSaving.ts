import { Exam } from '@/api'
import { md5 } from '@/api/cipher'
import type { Endpoint } from '@/api/endpoint'
import type { BankDocument, NewBank, PersonQuestion, Repeatable } from '@/api/ownBank'
import { useDraft } from '@/composables/useDraft'
import { submit } from '@/features/account/submit'

export const UPLOAD_FAILED = '系统错误，请重新上传'

const NONE = { content: '', saveKey: 0 }

/**
 * Saves banks, documents and questions. After a failure, each function tells the user the reason and returns null.
 * If the user then sends the same content again, even after a restart, the request has the same `saveKey`, because the
 * service may have saved the content although its reply was lost.
 */
export function useSaving() {
  const open = useDraft(() => 'save', NONE)

  async function save<Ask extends Repeatable>(endpoint: Endpoint<Ask, number>, ask: Ask, failure?: string) {
    const content = md5(JSON.stringify(ask))
    if (open.value.content !== content) open.value = { content, saveKey: Date.now() }

    const reply = await submit<Repeatable, number>(endpoint, { ...ask, saveKey: open.value.saveKey }, { failure })
    if (reply) open.value = NONE
    return reply
  }

  return {
    createBank: (bank: NewBank) => save(Exam.SAVE_AND_PARSE_USER_TIKU_BY_FILE, bank),
    sendDocument: (document: BankDocument) => save(Exam.SAVE_AND_PARSE_USER_TIKU_BY_FILE, document, UPLOAD_FAILED),
    saveQuestions: (id: number, askList: PersonQuestion[]) => save(Exam.SAVE_USER_TIKU_BY_ASK, { id, askList }, '系统错误，请重试！'),
  }
}
