import type { Rolldown } from 'vite'

/** The number of pages that must use a module before it moves to the common file. */
const PAGES_AT_LEAST = 3

const isPage = (id: string) => /\/src\/(pages|sub)\/.*\/[a-z]\w*\.vue$/.test(id)

/** The module and all modules that import it, directly or through others. */
function dependantsOf(id: string, context: Rolldown.ChunkingContext) {
  const found = new Set([id])
  for (const module of found) context.getModuleInfo(module)?.importers.forEach(importer => found.add(importer))
  return [...found]
}

/**
 * Puts the modules that several pages share into one file, and those that the start needs into another. Otherwise the
 * bundler makes hundreds of small files, and a page that has to load thirty of them appears late.
 */
export const commonChunk: Rolldown.CodeSplittingGroup = {
  name(id, context) {
    const dependants = dependantsOf(id, context)
    if (dependants.some(module => context.getModuleInfo(module)?.isEntry)) return 'start'
    return dependants.filter(isPage).length >= PAGES_AT_LEAST ? 'common' : null
  },
}
