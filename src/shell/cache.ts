import { log } from './log'

/** What was fetched when it was first needed; see vite.config.ts. The installed app and all records lie elsewhere. */
const ON_DEMAND = 'on-demand'

/** In bytes. A browser that keeps no such files, as over plain http, has none. */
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
