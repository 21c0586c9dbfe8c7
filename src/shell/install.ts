import { log } from './log'

/** What the build says of each of its modules: its file, and the modules that it needs. */
type BuiltModules = Record<string, { file: string, imports?: string[] }>

/** The files that the pages of these folders consist of. */
export function filesOf(folders: string[], modules: BuiltModules) {
  const needed = new Set(Object.keys(modules).filter(name => folders.some(folder => name.startsWith(`src${folder}`))))
  for (const name of needed) modules[name].imports?.forEach(other => needed.add(other))
  return [...needed].map(name => modules[name].file)
}

async function fetchAhead(folders: string[]) {
  const modules: BuiltModules = await (await fetch('/modules.json')).json()
  for (const file of filesOf(folders, modules)) await (await fetch(`/${file}`, { priority: 'low' })).blob()
}

/**
 * Puts the app's files on the phone, without running any: from then on it starts without a network, and a new build
 * takes over at the first cold start after it was fetched. Over plain http a browser allows no such thing; there
 * the pages of the given folders go into its cache.
 */
export async function installApp(folders: string[]) {
  try {
    if (navigator.serviceWorker) await navigator.serviceWorker.register('/sw.js')
    else await fetchAhead(folders)
  } catch (error) {
    log.debug('not installed: files load when they are needed', error)
  }
}
