import type { Envelope, Fields } from '@/api/endpoint'
import type { Person } from '../areas/account/tables'
import type { Db } from '../database/connection'
import { refuse } from './refusal'
import type { Uploads } from './uploads'

/** The sender of a request, as the headers describe it. */
export interface Sender {
  token?: string
  /** The id that the phone gives itself. */
  deviceId?: string
  /** The IP address from which the request comes. */
  address?: string
  /** Finds the person to whom the token belongs. Returns undefined when the login has expired. */
  findOwner: () => Person | undefined
}

/** One request, as the handlers see it. */
export class Call {
  /** The envelope of the reply. A handler can add fields to it, such as `extraInfoMap`. */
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

  /** The sender's key in a queue: the id of the user, or without a login the address. */
  get place() {
    return String(this.sender.findOwner()?.uid ?? this.address)
  }

  /**
   * The user, or undefined without a login. An expired login is refused here and not earlier, since
   * requests that need no user, such as the login itself, must work with an old token too.
   */
  get visitor(): Person | undefined {
    if (!this.token) return undefined
    return this.asker ??= this.sender.findOwner() ?? refuse('NOT_LOGIN', '登录已失效')
  }

  /** The user. Without a login, the request is refused with NOT_LOGIN. */
  get user(): Person {
    return this.visitor ?? refuse('NOT_LOGIN', '请先登录')
  }

  /** Runs the work as one transaction. Nothing is written when the work refuses or fails. The work must not be asynchronous. */
  transaction<Result>(work: () => Result): Result {
    this.lastingWrites.length = 0
    try {
      return this.db.transaction(() => work())
    } catch (error) {
      if (this.lastingWrites.length) this.db.transaction(() => this.lastingWrites.forEach(write => write()))
      throw error
    }
  }

  /** Writes what a refusal must not undo, such as the count of wrong tries. */
  evenIfRefused(write: () => void) {
    write()
    this.lastingWrites.push(write)
  }
}
