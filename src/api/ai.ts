/** Types of the AI answer service, which sends its answers as streams of events. */

/** The most characters of a question, which has to fit into the address of the stream. */
export const QUESTION_LENGTH = 1500

export interface AiQuestion {
  title: string
  /** 1: the AI answers a question that the question bank has already answered. */
  isRepeat: 0 | 1
  /** Id of the bank's question that the AI answers again, or 0. */
  questionId: number
}

/** Every event ends its stream, except a "send" with text. */
export interface AiEvent {
  event: 'send' | 'finish' | 'success' | 'nologin' | 'nopermission' | 'error'
  /** "send": the next piece of the AI's text. "success": a `BankAnswer` as JSON text. */
  content?: string
  /** "nopermission": id of the question for which the user has no searches left. */
  questionId?: number
}

/** An event of the AI that answers about one exam only. Its events have other names than those of `AiEvent`. */
export interface ExamAiEvent {
  event: 'agent_thought' | 'agent_message' | 'message_end'
  answer?: string
}

/** An answer from the question bank. */
export interface BankAnswer {
  questionId: number
  /** 2: the answer is in `strAnswerDescr`. Any other value: it is in one of the two lists. */
  type: number | string
  answer?: { strAnswerDescr?: string, strAnswerList?: string[], groupAnswerList?: Record<string, string>[] }
  /** The explanation, as HTML. */
  analy?: string
}

export interface RecommendedQuestion {
  title: string
}

/** An earlier answer of the AI to the user. */
export interface StoredAiAnswer {
  id: number
  /** HTML. */
  title: string
  answer?: string
}

/** Paths on the AI's host, except `EXAM_STREAM`, which is on the host of the business API. */
export const AiPath = {
  APP_STREAM: '/api/submitAiAskForApp/',
  PAGE_STREAM: '/aiapi/submitAiAskForUniApp/',
  EXAM_STREAM: '/exam/aiStudyPlan/getAppExamAiAnswerContent/',
  RECOMMENDED: '/aiapi/getAiRecAsks',
}
