import { Exam } from '@/api'
import { md5 } from '@/api/cipher'
import type { Endpoint } from '@/api/endpoint'
import type { BankDocument, NewBank, PersonQuestion, Repeatable } from '@/api/ownBank'
import { useDraft } from '@/composables/useDraft'
import { submit } from '@/features/account/submit'

export const UPLOAD_FAILED = '系统错误，请重新上传'

const NONE = { content: '', saveKey: 0 }

/**
 * What a page puts into the user's banks. Each gives null once the user has been told why it was not taken.
 * What is then sent again unchanged carries the same key, also after a restart, since it may have been only the reply that was lost.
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
