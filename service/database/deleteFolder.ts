import { rm } from 'node:fs/promises'
import { setFlagsFromString } from 'node:v8'
import { runInNewContext } from 'node:vm'

/**
 * Deletes a folder with closed databases. The driver keeps the file of a closed database open until all its
 * queries are collected as garbage, and Windows can't delete an open file.
 */
export async function deleteFolder(folder: string) {
  setFlagsFromString('--expose-gc')
  runInNewContext('gc')()
  await rm(folder, { recursive: true, force: true, maxRetries: 3 })
}
