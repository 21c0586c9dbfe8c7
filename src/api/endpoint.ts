declare const call: unique symbol

/**
 * A path of the business API and, for the compiler alone, what it is asked and what it answers.
 * App and local service are checked against the same record.
 */
export type Endpoint<Ask = Fields, Reply = unknown> = string & { readonly [call]?: { ask: Ask, reply: Reply } }

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- any record of fields, also one declared as an interface
export type Fields = Record<string, any>

/** A reply may leave out a list that is empty: this puts it back. */
const completions = new Map<string, (model?: unknown) => unknown>()

/** Whatever is there for its rows. */
type Listing = unknown[] | PageResult<unknown> | { data: unknown[] }

/** For one record. What answers with rows is declared as such, so that nobody meets it without them. */
export const endpoint = <Ask = Fields, Reply = unknown>(path: Reply extends Listing ? never : string) =>
  path as string as Endpoint<Ask, Reply>

/** For one record that is a part of a page, and may lack each of its fields: without a model it lacks them all. */
/* @__NO_SIDE_EFFECTS__ */
export function partEndpoint<Ask, Reply>(path: Record<never, never> extends Reply ? string : never) {
  completions.set(path, record => record ?? {})
  return path as string as Endpoint<Ask, Reply>
}

/** For one record that is of no use without the field `needed`: a reply that lacks this field counts as one without a model. */
/* @__NO_SIDE_EFFECTS__ */
export function wholeEndpoint<Ask, Reply>(path: string, needed: keyof Reply) {
  completions.set(path, record => (record as Reply | undefined)?.[needed] ? record : undefined)
  return path as string as Endpoint<Ask, Reply>
}

/* @__NO_SIDE_EFFECTS__ */
export function listEndpoint<Ask, Row>(path: string) {
  completions.set(path, rows => rows ?? [])
  return path as Endpoint<Ask, Row[]>
}

/** `More`: what the pages tell besides their rows. */
/* @__NO_SIDE_EFFECTS__ */
export function pagedEndpoint<Ask, Row, More = unknown>(path: string) {
  completions.set(path, page => ({ datas: [], totalCount: 0, ...page as object }))
  return path as Endpoint<Ask, PageResult<Row> & More>
}

/** For rows that come at once, with something to say about them all. */
/* @__NO_SIDE_EFFECTS__ */
export function rowsEndpoint<Ask, Reply extends { data: unknown[] }>(path: string) {
  completions.set(path, reply => ({ data: [], ...reply as object }))
  return path as Endpoint<Ask, Reply>
}

/** What a success may tell: a record can be missing, a list cannot. */
export type Told<Reply> = Reply extends Listing ? Reply : Reply | undefined

/** What a success of this endpoint tells, whatever its service leaves out of it. */
export function completeModel(path: string, model?: unknown) {
  const complete = completions.get(path)
  return complete ? complete(model) : model
}

/** What the business API answers with. */
export interface Envelope<Model = unknown> {
  /** "SUCCESS", or a code that the caller tests; 401 comes as a number or as a text. */
  resultCode: string | number
  resultMsg: string
  /** Missing where there is nothing to tell, and after a failure. */
  model?: Model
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
