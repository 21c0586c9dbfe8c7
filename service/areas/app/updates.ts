import { ed25519 } from '@noble/curves/ed25519.js'
import { bytesToHex, hexToBytes } from '@noble/hashes/utils.js'
import { eq } from 'drizzle-orm'
import { AppConfig } from '@/api'
import { addresses } from '../../addresses'
import type { Db } from '../../database/connection'
import { answer, routes } from '../../http/answer'
import { settings } from '../../settings'
import { succeed } from './config'
import type { Update } from './tables'
import { updates } from './tables'

const offered = (kind: Update['kind'], db: Db) => db.select().from(updates).where(eq(updates.kind, kind)).get()

const flag = ({ isForced }: Update) => isForced ? 'Y' : 'N'

answer(AppConfig.GET_NEWS_VERSION, ({ patchVersion }, call) => {
  const [newApp, newPatch] = [offered('app', call.db), offered('patch', call.db)]
  const folder = `${addresses(call.origin).config}/updates`
  succeed(call)
  if (newPatch && newPatch.version.localeCompare(patchVersion, 'en', { numeric: true }) > 0) {
    call.envelope.extraInfoMap = { newPatchUrl: `${folder}/${newPatch.version}.patch`, newPatchForcedUpdate: flag(newPatch) }
  }
  if (!newApp) return null

  return {
    versionNum: newApp.version,
    forcedUpdate: flag(newApp),
    descripe: newApp.notes?.replaceAll('\n', '\r\n'),
    url: `${folder}/${newApp.version}.app`,
  }
})

/** Updates for download: a JSON record with the version, and under the same name with ".sig" its signature. */
routes.get('/config/updates/:name', (c) => {
  const [, version, kind, isSignature] = /^([\d.]+)\.(app|patch)(\.sig)?$/.exec(c.req.param('name')) ?? []
  if (!version || version !== offered(kind as Update['kind'], c.var.call.db)?.version) return c.notFound()

  const file = JSON.stringify({ version })
  return c.body(isSignature ? bytesToHex(ed25519.sign(new TextEncoder().encode(file), hexToBytes(settings.updateSecret))) : file)
})
