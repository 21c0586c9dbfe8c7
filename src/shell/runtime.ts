import { isWebAddress } from './address'
import { handOver } from './handOver'
import { log } from './log'
import { storage } from './storage'
import { os } from './system'

/** The versions on the phone: of the app, and of its resources, which patches update. */
interface Installed {
  app: string
  resources: string
}

const RECORD = 'phone_installed'
const DELIVERED = os === 'ios' ? '5.6.4' : '5.6.5'

const readInstalled = () => storage.get<Installed>(RECORD) ?? { app: DELIVERED, resources: DELIVERED }

/** Read at the start: a version that is installed while the app runs is used from the next start on. */
const running = readInstalled()

export const appVersion = () => running.app
export const resourceVersion = () => running.resources

/** The phone's installer asks the user. Returns false when they cancel. */
export async function installPackage(file: Blob, version: string): Promise<boolean> {
  const { answer } = await handOver({
    to: '系统安装程序',
    title: `要安装新版本 ${version} 吗？`,
    details: { 大小: `${Math.ceil(file.size / 1024)}KB` },
    answers: [{ id: 'cancel', text: '取消' }, { id: 'install', text: '安装', main: true }],
    onBack: 'cancel',
    away: true,
  })
  const isInstalled = answer === 'install' && storage.set(RECORD, { app: version, resources: version } satisfies Installed)
  if (isInstalled) restartApp()
  return isInstalled
}

async function readPatchVersion(file: Blob): Promise<string | undefined> {
  try {
    return JSON.parse(await file.text()).version
  } catch {
    return undefined
  }
}

/** A patch is a JSON record with a `version`. Patches that are not newer than the installed resources are refused. */
export async function installPatch(file: Blob): Promise<boolean> {
  const version = await readPatchVersion(file)
  const { app, resources } = readInstalled()
  if (!version || version.localeCompare(resources, 'en', { numeric: true }) <= 0) return false

  return storage.set(RECORD, { app, resources: version } satisfies Installed)
}

/** Starts the app again, on its entry page. */
export function restartApp() {
  history.replaceState(history.state, '', location.pathname + location.search)
  location.reload()
}

/** Opens a web address in the browser, outside the app. Other addresses are refused. */
export function openBrowser(url: string) {
  if (isWebAddress(url)) window.open(url, '_blank', 'noopener')
  else log.error('the browser opens web addresses only', url)
}

/** Sets the number on the app's icon; 0 removes the number. Phones without such numbers ignore this. */
export function setBadge(count: number) {
  navigator.setAppBadge?.(count).catch(error => log.debug('no badge', error))
}
