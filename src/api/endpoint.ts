declare const call: unique symbol

/**
 * A path of the business API and, for the compiler alone, what it is asked and what it answers.
 * App and local service are checked against the same record.
 */
export type Endpoint<Ask = Fields, Reply = unknown> = string & { readonly [call]?: { ask: Ask, reply: Reply } }

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- any record of fields, also one declared as an interface
export type Fields = Record<string, any>

export const endpoint = <Ask = Fields, Reply = unknown>(path: string) => path as Endpoint<Ask, Reply>

/** What the business API answers with. */
export interface Envelope<Model = unknown> {
  /** "SUCCESS", or a code that the caller tests; 401 comes as a number or as a text. */
  resultCode: string | number
  resultMsg: string
  model?: Model | null
  extraInfoMap?: Record<string, string>
  /** Of a paper that was asked for as a file. */
  fileUrl?: string
  /** "4" and "336": the login has expired. */
  CodeID?: string
}

export interface PageQuery {
  pageNum: number
  pageSize: number
}

export interface PageResult<Row> {
  datas: Row[]
  totalCount: number
}

/** Texts of the service for yes and no. */
export type Flag = 'Y' | 'N'

/** The service's date and time in parts; either may be missing. */
export interface DateTimeObject {
  date?: { year: number, month: number, day: number }
  time?: { hour: number, minute: number, second: number }
}
