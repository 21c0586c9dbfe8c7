import { execFile } from 'node:child_process'
import { buffer } from 'node:stream/consumers'
import { fileURLToPath } from 'node:url'
import { promisify } from 'node:util'
import { Worker } from 'node:worker_threads'
import { openQueue } from '../queue'
import { projectFolder } from '../settings'

const LONGEST_OUTPUT = 32 * 1024 * 1024
/** In seconds of processor time. A busy machine needs more time for a good file, but not more processor time. */
const WORK_LIMIT = 15

const inTurn = openQueue(2, 10)

/**
 * Reads an uploaded file in its own process. Other requests are answered meanwhile, and a file that needs too much memory or
 * work only ends that process. Returns null if this fails. `reader` is a script that calls `serveReading`, `place` the sender's
 * key in the queue.
 */
export const readApart = <Result>(reader: URL, bytes: Buffer, place = '', limit = WORK_LIMIT): Promise<Result | null> => inTurn(place, async () => {
  const command = ['--max-old-space-size=512', '--import', 'tsx', fileURLToPath(reader), String(limit)]
  const reading = promisify(execFile)(process.execPath, command, { cwd: projectFolder, maxBuffer: LONGEST_OUTPUT })
  reading.child.stdin!.on('error', () => {}).end(bytes) // if the process has already ended, the promise below fails
  return reading.then(({ stdout }) => JSON.parse(stdout), () => null)
})

/** Ends this process when it has used its processor time. This takes a second thread, since a parser that runs for ever blocks the first. */
function endThisProcessAfter(seconds: number) {
  const look = `setInterval(() => process.cpuUsage().user > ${seconds * 1e6} && process.kill(process.pid, 'SIGKILL'), 100)`
  new Worker(look, { eval: true, execArgv: [] }).unref()
}

/** The work of a reader script: reads the file from its input, and writes the result as JSON. */
export async function serveReading(read: (bytes: Buffer) => Promise<unknown>) {
  endThisProcessAfter(Number(process.argv[2]))
  process.stdout.write(JSON.stringify(await read(await buffer(process.stdin))))
}
