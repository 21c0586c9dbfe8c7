import { existsSync } from 'node:fs'
import { join, resolve } from 'node:path'
import { fileURLToPath } from 'node:url'
import { siteOf } from '@/api/sites'

export const projectFolder = resolve(fileURLToPath(import.meta.url), '../..')

// values that are already set stay, so the file with the more important values is read first
for (const name of ['.env.local', '.env']) {
  const file = join(projectFolder, name)
  if (existsSync(file)) process.loadEnvFile(file)
}

function setting(name: string): string {
  const value = process.env[name]
  if (!value) throw new Error(`The setting ${name} is missing, see .env`)
  return value
}

/** Hosts of all full addresses in the app's settings. The app may connect to them as well as to its own host. */
const appHosts = Object.entries(process.env)
  .flatMap(([name, value = '']) => name.startsWith('VITE_') && /^https?:\/\//.test(value) ? new URL(value).origin : [])

export const settings = {
  appHosts: [...new Set(appHosts)],
  appName: setting('VITE_APP_NAME'),
  /** Requests do not name the app, so the service is set up for one app. */
  appId: Number(process.env.VITE_APP_ID) || 0,
  appPtType: setting('VITE_APP_PT_TYPE'),
  site: siteOf(setting('VITE_SITE_ID')),
  uniKey: setting('VITE_UNI_KEY'),
  signKey: setting('VITE_SIGN_KEY'),
  encryptKey: setting('VITE_ENCRYPT_KEY'),
  uploadSecret: setting('VITE_UPLOAD_SECRET'),
  plugKey: setting('VITE_PLUG_KEY'),
  kefuChannel: setting('VITE_KEFU_CHANNEL'),
  videoSecret: setting('SERVICE_VIDEO_SECRET'),
  /** The enciphered keys of the two accounts at the video cloud. */
  videoAccountKeys: [setting('VITE_VIDEO_SECRET_KEY'), setting('VITE_SUB_VIDEO_SECRET_KEY')],
  reportSecret: setting('SERVICE_REPORT_SECRET'),
  updateSecret: setting('SERVICE_UPDATE_SECRET'),
}
