import { mkdtempSync, rmSync } from 'node:fs'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import type { HttpBindings } from '@hono/node-server'
import { serve } from '@hono/node-server'
import type { Context } from 'hono'
import { Hono } from 'hono'
import { bodyLimit } from 'hono/body-limit'
import { cors } from 'hono/cors'
import type { Endpoint } from '@/api/endpoint'
import { plainPath } from './answer'
import { builtApp } from './builtApp'
import { hosts } from './hosts'
import type { Script } from './scripts'
import { openScripts } from './scripts'
import type { State } from './state'
import { openState } from './state'
import { MAX_REQUEST, openUploads } from './uploads'

interface Options {
  /** 0 takes a free one. */
  port?: number
  /** Where the state is kept, with the uploads beside it; without a file both end with the service. */
  stateFile?: string
  /** Lists to start with in place of the kept or the sample ones. */
  state?: Partial<State>
  /** The folder of the built app, served at "/". */
  dist?: string
}

export interface Service {
  url: string
  /** The live record: what is changed here counts from the next request on. */
  state: State
  /** Scripts an endpoint of any host; without a script it gives its own answers again. */
  reply: <Ask, Reply>(endpoint: Endpoint<Ask, Reply>, script?: Script<Reply>) => void
  stop: () => Promise<void>
}

const tooLarge = (c: Context) => c.json({ resultCode: 'SIZE_ERROR', resultMsg: '文件大小超出上限' })

export async function startService({ port = 0, stateFile, state: start, dist }: Options = {}): Promise<Service> {
  const { state, saveSoon, close } = openState(stateFile, start)
  const folder = stateFile ? dirname(stateFile) : mkdtempSync(join(tmpdir(), 'service-'))
  const built = dist ? builtApp(dist) : undefined
  const scripts = openScripts()

  const app = new Hono<{ Bindings: HttpBindings }>({ strict: false }) // a slash at the end makes no difference
  app.use('/service/*', cors(), bodyLimit({ maxSize: MAX_REQUEST, onError: tooLarge }), scripts.play, async (_, next) => {
    await next()
    saveSoon()
  })
  app.route('/service', hosts(state, openUploads(join(folder, 'uploads')), built))
  app.get('*', c => built?.(c, c.req.path) ?? c.notFound())
  app.onError((error, c) => {
    console.error(c.req.method, c.req.path, error)
    return c.text('The service failed; its log says why.', 500)
  })

  const server = serve({ fetch: app.fetch, port, overrideGlobalObjects: false })
  await new Promise<void>((resolve, reject) => server.once('listening', resolve).once('error', reject))
  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    state,
    reply: (endpoint, script) => scripts.set(plainPath(endpoint), script),
    async stop() {
      await new Promise((resolve) => {
        server.close(resolve)
        if ('closeAllConnections' in server) server.closeAllConnections()
      })
      close()
      if (!stateFile) rmSync(folder, { recursive: true, force: true })
    },
  }
}
