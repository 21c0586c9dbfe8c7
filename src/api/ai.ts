/** The records of the AI answer service, whose answers come as streams of events. */

/** In characters. A longer question has no room in the address of a stream. */
export const QUESTION_LENGTH = 1500

export interface AiQuestion {
  title: string
  /** 1: the AI answers again what the question bank has answered. */
  isRepeat: 0 | 1
  /** The bank's question that is answered again; else 0. */
  questionId: number
}

/** Each one ends its stream, but for a "send" that brings text. */
export interface AiEvent {
  event: 'send' | 'finish' | 'success' | 'nologin' | 'nopermission' | 'error'
  /** With "send" the next piece of the AI's text, with "success" the JSON text of a `BankAnswer`. */
  content?: string
  /** With "nopermission": what a search card would be bought for. */
  questionId?: number
}

/** The AI of the brands that answer for one exam has names of its own for writing. */
export interface ExamAiEvent {
  event: 'agent_thought' | 'agent_message' | 'message_end'
  answer?: string
}

/** What the question bank knows already. */
export interface BankAnswer {
  questionId: number
  /** 2: read `strAnswerDescr`, otherwise the two lists. */
  type: number | string
  answer?: { strAnswerDescr?: string, strAnswerList?: string[], groupAnswerList?: Record<string, string>[] }
  /** The explanation, as HTML. */
  analy?: string
}

export interface RecommendedQuestion {
  title: string
}

/** What the AI has once written for the user. */
export interface StoredAiAnswer {
  id: number
  /** HTML. */
  title: string
  answer?: string
}

/** Below the host of the AI; `EXAM_STREAM` below that of the business API. */
export const AiPath = {
  APP_STREAM: '/api/submitAiAskForApp/',
  PAGE_STREAM: '/aiapi/submitAiAskForUniApp/',
  EXAM_STREAM: '/exam/aiStudyPlan/getAppExamAiAnswerContent/',
  RECOMMENDED: '/aiapi/getAiRecAsks',
}
