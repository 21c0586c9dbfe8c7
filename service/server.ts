import { chmodSync, mkdirSync, mkdtempSync } from 'node:fs'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { serve } from '@hono/node-server'
import { sql } from 'drizzle-orm'
import type { SQLiteTable } from 'drizzle-orm/sqlite-core'
import type { Context } from 'hono'
import { Hono } from 'hono'
import { cors } from 'hono/cors'
import type { Endpoint } from '@/api/endpoint'
import './areas'
import { claimFiles } from './areas/account/files'
import { ownerOf } from './areas/account/logins'
import type { Db } from './database/connection'
import { deleteFolder } from './database/deleteFolder'
import { openDatabase, openFleetingDatabase } from './database/open'
import type { Asked } from './http/answer'
import { plainPath } from './http/answer'
import { builtApp } from './http/builtApp'
import { readBody } from './http/bodies'
import { Call } from './http/call'
import { hosts } from './http/hosts'
import { refusalOf } from './http/refusal'
import { remoteAddressOf } from './http/remoteAddress'
import type { Script } from './http/scripts'
import { openScripts } from './http/scripts'
import { openUploads } from './http/uploads'

interface Options {
  /** 0 means any free port. */
  port?: number
  /** The address to listen on. By default only this machine can connect, since everybody who connects can buy without paying. */
  host?: string
  /** Whether all requests come through our own proxy, which adds the sender's address to them. */
  isBehindProxy?: boolean
  /** The database file; uploads are stored in the same folder. Without a file, both are deleted when the service stops. */
  stateFile?: string
  /** The folder of the built app, served at "/". */
  dist?: string
}

export interface Service {
  /** Uses the name localhost if the service can be reached there, because browsers allow the camera only on localhost and over https. */
  url: string
  /** The database. The next request sees everything that is written to it here. */
  db: Db
  /** All rows of a table in the order in which they were written, for tests. */
  rows: <Table extends SQLiteTable>(table: Table) => Table['$inferSelect'][]
  /** Sets a scripted reply for an endpoint of any host. Without a script, the endpoint gives its normal replies again. */
  reply: <Ask, Reply>(endpoint: Endpoint<Ask, Reply>, script?: Script<Reply>) => void
  stop: () => Promise<void>
}

function failed(error: Error, c: Context<Asked>) {
  if (c.env.incoming.socket.destroyed) return c.body(null) // the sender has closed the connection and needs no answer

  try {
    return c.json(refusalOf(error, c.req.path))
  } catch {
    console.error(c.req.method, c.req.path, error)
    return c.text('The service failed; its log says why.', 500)
  }
}

export async function startService({ port = 0, host = '127.0.0.1', isBehindProxy, stateFile, dist }: Options = {}): Promise<Service> {
  const built = dist ? builtApp(dist) : undefined
  const folder = stateFile ? dirname(stateFile) : mkdtempSync(join(tmpdir(), 'service-'))
  const db = stateFile ? openDatabase(stateFile) : openFleetingDatabase(join(folder, 'state.db'))
  const uploadsFolder = join(folder, 'uploads')
  mkdirSync(uploadsFolder, { recursive: true })
  chmodSync(uploadsFolder, 0o700) // so that other accounts on this computer can't read the files
  const scripts = openScripts()

  const app = new Hono<Asked>({ strict: false }) // a slash at the end makes no difference
  app.use('/service/*', cors(), (c, next) => {
    const token = c.req.header('token') ?? ''
    const uploads = openUploads(uploadsFolder, files => claimFiles(files, token, db))
    const address = remoteAddressOf(c.env.incoming, isBehindProxy)
    const sender = { token, deviceId: c.req.header('deviceId'), address, findOwner: () => ownerOf(token, db) }
    const { origin } = new URL(c.req.url)
    const isSecure = isBehindProxy && c.req.header('x-forwarded-proto') === 'https'
    c.set('call', new Call(db, uploads, isSecure ? origin.replace('http:', 'https:') : origin, sender))
    return next()
  }, readBody, scripts.play)
  app.route('/service', hosts(built))
  app.get('*', c => built?.(c, c.req.path) ?? c.notFound())
  app.onError(failed)

  const server = serve({ fetch: app.fetch, port, hostname: host, overrideGlobalObjects: false })
  await new Promise<void>((resolve, reject) => server.once('listening', resolve).once('error', reject))
  const { address, port: ownPort } = server.address() as AddressInfo
  return {
    url: `http://${/^(127|0|::)/.test(address) ? 'localhost' : address}:${ownPort}`,
    db,
    rows: table => db.select().from(table as SQLiteTable).orderBy(sql`rowid`).all(),
    reply: (endpoint, script) => scripts.set(plainPath(endpoint), script),
    async stop() {
      await new Promise((resolve) => {
        server.close(resolve)
        if ('closeAllConnections' in server) server.closeAllConnections()
      })
      try {
        db.$client.exec('pragma wal_checkpoint(truncate)') // moves the latest changes into the file itself, so that a copy of it is complete
      } catch { /* on a full disk, they stay in the file beside it */ }
      db.$client.close()
      if (!stateFile) await deleteFolder(folder)
    },
  }
}
