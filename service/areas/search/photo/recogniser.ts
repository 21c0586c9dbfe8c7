import type { ChildProcess } from 'node:child_process'
import { fork } from 'node:child_process'
import { join } from 'node:path'
import { openQueue } from '../../../queue'
import { projectFolder } from '../../../settings'
import { MINUTE } from '../../../time'
import type { Line } from './layout'

const WORKER = join(projectFolder, 'service/areas/search/photo/recogniser.worker.ts')

/** Time in ms after the last photo until the worker is ended, because it uses about 600 MB of memory. */
const RESTS_AFTER = 10 * MINUTE
/** Longest time in ms for one photo. Then the worker is ended, so that the next photo can be read. */
const GIVES_UP_AFTER = 120_000

let worker: ChildProcess | undefined
let ending: NodeJS.Timeout | undefined
const inTurn = openQueue(1, 20)

function startWorker() {
  const started = fork(WORKER, { cwd: projectFolder, execArgv: ['--import', 'tsx'], serialization: 'advanced' })
  started.on('error', error => console.error('The recogniser failed:', error))
  started.once('disconnect', () => {
    if (worker === started) worker = undefined
  })
  started.unref()
  return started
}

function endWorkerIn(ms: number) {
  clearTimeout(ending)
  ending = setTimeout(() => {
    worker?.kill()
    worker = undefined
  }, ms).unref()
}

/** Sends a file to the worker. The worker keeps the service's process alive only while it reads. */
function askWorker(file: Uint8Array | string): Promise<Line[] | null> {
  const asked = worker ??= startWorker()
  return new Promise((resolve) => {
    const fail = () => finish({ lines: null })
    function finish({ lines }: { lines: Line[] | null }) {
      asked.off('message', finish).off('disconnect', fail).channel?.unref()
      endWorkerIn(RESTS_AFTER)
      resolve(lines)
    }
    asked.on('message', finish).on('disconnect', fail).channel?.ref()
    endWorkerIn(GIVES_UP_AFTER)
    asked.send(file)
  })
}

/**
 * Reads the lines of text in a picture, also if the picture is turned. `file` is the picture itself or its path. Returns null for a
 * file that cannot be read. Another process does the work, so the service can answer other requests meanwhile.
 */
export const readLines = (file: Uint8Array | string, place = '') => inTurn(place, () => askWorker(file))
