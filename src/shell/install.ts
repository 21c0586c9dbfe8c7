import { log } from './log'

/** The build's list of modules: the file of each module, and the modules that it imports. */
type BuiltModules = Record<string, { file: string, imports?: string[] }>

/** All files that the pages in these folders need. */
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
 * Stores the app's files on the phone without running them. After that, the app starts without a network, and a new build
 * is used from the first cold start after it was loaded. Browsers do not allow this over plain http; there, the pages in
 * `folders` are loaded into the browser's cache.
 */
export async function installApp(folders: string[]) {
  try {
    if (navigator.serviceWorker) await navigator.serviceWorker.register('/sw.js')
    else await fetchAhead(folders)
  } catch (error) {
    log.debug('not installed: files load when they are needed', error)
  }
}
