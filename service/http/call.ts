import type { Envelope, Fields } from '@/api/endpoint'
import type { Person } from '../areas/account/tables'
import type { Db } from '../database/connection'
import { refuse } from './refusal'
import type { Uploads } from './uploads'

/** Who sends a request, as its headers say. */
export interface Sender {
  token?: string
  /** The phone that asks. */
  deviceId?: string
  /** Where the request comes from. */
  address?: string
  /** Whose login the token is, as long as it lasts. */
  findOwner: () => Person | undefined
}

/** One request, as its answer sees it. */
export class Call {
  /** What the model travels in. An answer may add to it, such as `extraInfoMap`. */
  readonly envelope: Envelope & Fields = { resultCode: 'SUCCESS', resultMsg: '' }

  private asker?: Person
  private readonly lastingWrites: (() => void)[] = []

  constructor(
    readonly db: Db,
    readonly uploads: Uploads,
    /** Address of this service as the phone sees it, for links and pictures. */
    readonly origin: string,
    private readonly sender: Sender,
  ) {}

  get token() {
    return this.sender.token ?? ''
  }

  get deviceId() {
    return this.sender.deviceId ?? ''
  }

  get address() {
    return this.sender.address ?? ''
  }

  /** Whose place the request takes in a queue: the person's, or without a login that of its address. */
  get place() {
    return String(this.sender.findOwner()?.uid ?? this.address)
  }

  /**
   * Who asks, if somebody is logged in. An expired login is refused here and not sooner:
   * what is the same for everybody, and the login itself, works with an old token too.
   */
  get visitor(): Person | undefined {
    if (!this.token) return undefined
    return this.asker ??= this.sender.findOwner() ?? refuse('NOT_LOGIN', '登录已失效')
  }

  /** Who asks; without a login the answer is NOT_LOGIN. */
  get user(): Person {
    return this.visitor ?? refuse('NOT_LOGIN', '请先登录')
  }

  /** All of the work is written, or none of it when it refuses or fails. It can't wait for anything. */
  transaction<Result>(work: () => Result): Result {
    this.lastingWrites.length = 0
    try {
      return this.db.transaction(() => work())
    } catch (error) {
      this.db.transaction(() => this.lastingWrites.forEach(write => write()))
      throw error
    }
  }

  /** Writes what a refusal must not undo, such as the count of wrong tries. */
  evenIfRefused(write: () => void) {
    write()
    this.lastingWrites.push(write)
  }
}
