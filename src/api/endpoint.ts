declare const call: unique symbol

/**
 * A path of the business API. Its type also names the fields of the request and of the reply,
 * so the compiler checks the app and the local service against the same types.
 */
export type Endpoint<Ask = Fields, Reply = unknown> = string & { readonly [call]?: { ask: Ask, reply: Reply } }

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- any record of fields, also one declared as an interface
export type Fields = Record<string, any>

/** By path: the function that adds to a reply what the service may leave out, such as an empty list. */
const completions = new Map<string, (model?: unknown) => unknown>()

/** Replies that consist of rows. */
type Listing = unknown[] | PageResult<unknown> | { data: unknown[] }

/** Declares a path that answers with one record. For rows, use a function below, which adds an empty list if they are missing. */
export const endpoint = <Ask = Fields, Reply = unknown>(path: Reply extends Listing ? never : string) =>
  path as string as Endpoint<Ask, Reply>

/** Declares a path that answers with one record whose fields are all optional. Without a model, the record is empty. */
/* @__NO_SIDE_EFFECTS__ */
export function partEndpoint<Ask, Reply>(path: Record<never, never> extends Reply ? string : never) {
  completions.set(path, record => record ?? {})
  return path as string as Endpoint<Ask, Reply>
}

/** Declares a path whose record is of no use without the field `needed`. Without this field, a reply counts as one without a model. */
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

/** Declares a path that answers with one page of rows. `More` are the other fields of this reply. */
/* @__NO_SIDE_EFFECTS__ */
export function pagedEndpoint<Ask, Row, More = unknown>(path: string) {
  completions.set(path, page => ({ datas: [], totalCount: 0, ...page as object }))
  return path as Endpoint<Ask, PageResult<Row> & More>
}

/** Declares a path that answers with all rows at once, in `data`, and with other fields about them. */
/* @__NO_SIDE_EFFECTS__ */
export function rowsEndpoint<Ask, Reply extends { data: unknown[] }>(path: string) {
  completions.set(path, reply => ({ data: [], ...reply as object }))
  return path as Endpoint<Ask, Reply>
}

/** The model of a successful reply. A single record can be missing, a list can't. */
export type Told<Reply> = Reply extends Listing ? Reply : Reply | undefined

/** Returns the model of a successful reply, with the parts that the service may leave out. */
export function completeModel(path: string, model?: unknown) {
  const complete = completions.get(path)
  return complete ? complete(model) : model
}

/** The form of every reply of the business API. */
export interface Envelope<Model = unknown> {
  /** "SUCCESS", or another code that the caller reads. The code 401 comes as a number or as a text. */
  resultCode: string | number
  resultMsg: string
  /** Missing after a failure, and when the service has nothing to return. */
  model?: Model
  extraInfoMap?: Record<string, string>
  /** Address of the file, if the request asked for a paper as a file. */
  fileUrl?: string
  /** "4" or "336": the login has expired. */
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

/** Yes and no, as the service writes them. */
export type Flag = 'Y' | 'N'

/** A date and time, as the service sends them. Either part may be missing. */
export interface DateTimeObject {
  date?: { year: number, month: number, day: number }
  time?: { hour: number, minute: number, second: number }
}
