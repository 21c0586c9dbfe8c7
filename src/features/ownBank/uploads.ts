import { Exam } from '@/api'
import type { BankDocument } from '@/api/ownBank'
import { submit } from '@/features/account/submit'

export const UPLOAD_FAILED = '系统错误，请重新上传'

/** Null once the user has been told why the service did not take it. */
export const sendDocument = (document: BankDocument) => submit(Exam.SAVE_AND_PARSE_USER_TIKU_BY_FILE, document, { failure: UPLOAD_FAILED })
