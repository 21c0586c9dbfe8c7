import type { Rolldown } from 'vite'

/** A module that so many pages need is common. */
const PAGES_AT_LEAST = 3

const isPage = (id: string) => /\/src\/(pages|sub)\/.*\/[a-z]\w*\.vue$/.test(id)

/** The module and all that can't run without it. */
function dependantsOf(id: string, context: Rolldown.ChunkingContext) {
  const found = new Set([id])
  for (const module of found) context.getModuleInfo(module)?.importers.forEach(importer => found.add(importer))
  return [...found]
}

/**
 * What pages share comes as one file, which is run ahead after the start. Left to itself the bundler cuts it into
 * hundreds, and a page that waits for thirty of them is late with its first frame. All that the start needs is one file too.
 */
export const commonChunk: Rolldown.CodeSplittingGroup = {
  name(id, context) {
    const dependants = dependantsOf(id, context)
    if (dependants.some(module => context.getModuleInfo(module)?.isEntry)) return 'start'
    return dependants.filter(isPage).length >= PAGES_AT_LEAST ? 'common' : null
  },
}
