import { existsSync, mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'
import type { UserQuestion } from '@/api/exam'
import type { PayChannel } from '@/api/orders'
import { samplePeople } from './content/people'

export interface Person {
  uid: number
  userName: string
  /** Salt and scrypt key; who came through WeChat has none. */
  password?: string
  weChatId?: string
  phone?: string
  headImg?: string
  oldUserId?: number
  isStudent?: boolean
  /** Practice is locked until a code sent to the phone has been entered. */
  isLocked?: boolean
  /** No more answers, whatever is paid for, until customer service has looked into it. */
  isFrozen?: boolean
}

/** What was bought. Banks, cards and everything else that somebody may use follow from the paid orders. */
export interface Order {
  /** Also the number that the buyer sees. */
  orderId: string
  uid: number
  lines: OrderLine[]
  /** What is charged, in fen: the prices of the lines, less what coupon and quantity save. */
  amount: number
  couponId?: number
  /** The buyer's own name for the purchase. */
  orderKey?: number
  channel: PayChannel
  /** Where the payment page leads when it stands alone. */
  redirectUrl?: string
  /** Given up, it can't be paid, and its coupon is free again. */
  status: 'PAYING' | 'GIVEN_UP' | 'PAYED'
  addTime: number
  payTime?: number
}

export interface OrderLine {
  /** Further kinds join as their pages do. */
  kind: 'bank' | 'card'
  /** A bank's is the subject or exam that it opens. */
  productId: number
  name: string
  /** In fen. */
  price: number
  days: number
  /** How many a search card brings. */
  searches?: number
}

/** What is ordered as one. */
export interface Goods {
  lines: OrderLine[]
  /** What several together are cheaper by, in fen. */
  saving?: number
}

/** Search counts given (above 0) and spent (below). */
export interface CountEntry {
  id: number
  uid: number
  count: number
  remark: string
  /** Whose answer was paid for: its reader may always read it again. */
  questionId?: number
  questionTitle?: string
  searchKeywords?: string
  addTime: number
  /** Given with a card, the counts end with it. */
  until?: number
}

export interface Search {
  uid: number
  /** Several of one photo. */
  texts: string[]
  /** Whose answer was opened. */
  questionId?: number
  addTime: number
}

export interface Favourite {
  id: number
  uid: number
  questionId: number
  addTime: number
}

/** A question bank that a person uploaded. */
export interface OwnBank {
  id: number
  uid: number
  name: string
  isTop: boolean
  addTime: number
}

export interface OwnQuestion extends UserQuestion {
  changeTime: number
}

/** A paper that somebody had made for practice. */
export interface Paper {
  id: number
  uid: number
  tclassId: number
  name: string
  /** The kind of practice, such as 3 for a knowledge point. */
  testType: number
  questionIds: number[]
  addTime: number
}

/** One go at a paper, under way until it is handed in. */
export interface Test {
  id: number
  uid: number
  paperId: number
  tclassId: number
  testType: number
  questionType?: string
  loreId?: number
  provinceCode: string
  startTime: number
  endTime?: number
}

/** What people write to the service: feedback, reports of faulty questions. */
export interface Letter {
  id: number
  kind: string
  content: string
  /** What it is about, such as the question. */
  about?: Record<string, string>
  addTime: number
}

/** An app version or a patch that the service offers. */
export interface Update {
  version: string
  isForced: boolean
  notes?: string
}

/**
 * Everything that the service remembers: one plain record. A new area adds its list here and to `freshState`;
 * a file that was saved before that gets the fresh one. What follows from another list is worked out, not kept.
 */
export interface State {
  /** The last id given to a record; see `nextId`. */
  lastId: number
  people: Person[]
  /** By the fingerprint of the token. */
  logins: Record<string, { uid: number, until: number }>
  /** By phone number. */
  smsCodes: Record<string, { code: string, until: number, tries: number }>
  /** By token. */
  captchas: Record<string, { text: string, until: number }>
  /** Wrong passwords in a row, by device. */
  failedLogins: Record<string, { count: number, until: number }>
  orders: Order[]
  /** Registered for an order that names them by one id. */
  combinations: (Goods & { id: number, uid: number })[]
  /** Study coins bought, in fen. */
  recharges: { orderId: string, uid: number, amount: number, addTime: number }[]
  searchCounts: CountEntry[]
  searches: Search[]
  favourites: Favourite[]
  claimedCoupons: { uid: number, couponId: number, addTime: number }[]
  ownBanks: OwnBank[]
  ownQuestions: OwnQuestion[]
  papers: Paper[]
  tests: Test[]
  letters: Letter[]
  visits: Record<string, unknown>[]
  newApp: Update | null
  newPatch: Update | null
}

/** Sample records have smaller ids. */
const FIRST_ID = 1_000_000

export const freshState = (): State => ({
  lastId: FIRST_ID,
  logins: {},
  smsCodes: {},
  captchas: {},
  failedLogins: {},
  combinations: [],
  favourites: [],
  papers: [],
  tests: [],
  letters: [],
  visits: [],
  newApp: null,
  newPatch: null,
  ...samplePeople(),
})

/** Ids grow, so a later record has a larger one. */
export const nextId = (state: State) => state.lastId += 1

const SAVE_AFTER = 200

/** A broken file is put aside, never overwritten. */
function readState(file: string): Partial<State> {
  if (!existsSync(file)) return {}

  try {
    const saved = JSON.parse(readFileSync(file, 'utf8'))
    if (!Array.isArray(saved?.people)) throw new Error('it holds no people')
    return saved
  } catch (error) {
    const aside = `${file}.broken-${Date.now()}`
    renameSync(file, aside)
    console.error(`The state could not be read (${error instanceof Error ? error.message : error}). It lies in ${aside} now; the service starts with a fresh one.`)
    return {}
  }
}

/** The state and its file. Without a file it lives as long as the service. */
export function openState(file?: string, start: Partial<State> = {}) {
  const state: State = { ...freshState(), ...file && readState(file), ...start }
  let savedText = JSON.stringify(state) // nothing to save before something changes
  let timer: NodeJS.Timeout | undefined

  /** Written whole and then renamed, so that a reader never finds half of it. */
  function save() {
    clearTimeout(timer)
    timer = undefined
    if (!file) return

    const text = JSON.stringify(state)
    if (text === savedText) return

    try {
      mkdirSync(dirname(file), { recursive: true })
      writeFileSync(`${file}.new`, text, { mode: 0o600, flush: true })
      renameSync(`${file}.new`, file)
      savedText = text
    } catch (error) { // the service goes on; the next change tries again
      console.error('The state could not be saved.', error)
    }
  }

  process.on('exit', save)
  return {
    state,
    /** To be called when something may have changed; saves soon after. */
    saveSoon: () => { timer ??= setTimeout(save, SAVE_AFTER) },
    close() {
      save()
      process.off('exit', save)
    },
  }
}
