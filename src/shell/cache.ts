import { log } from './log'

/** The browser's cache for files that load only when they are needed; see vite.config.ts. The installed app and all records are elsewhere. */
const ON_DEMAND = 'on-demand'

/** Size of the cache in bytes; 0 in browsers that keep no such cache, for example over plain http. */
export async function cacheSize(): Promise<number> {
  try {
    const files = await (await caches.open(ON_DEMAND)).matchAll()
    const blobs = await Promise.all(files.map(file => file.blob()))
    return blobs.reduce((sum, { size }) => sum + size, 0)
  } catch (error) {
    log.debug('no cache', error)
    return 0
  }
}

export async function clearCache() {
  if (await cacheSize()) await caches.delete(ON_DEMAND)
}
