import { execFile } from 'node:child_process'
import { buffer } from 'node:stream/consumers'
import { fileURLToPath } from 'node:url'
import { promisify } from 'node:util'
import { Worker } from 'node:worker_threads'
import { openQueue } from '../queue'
import { projectFolder } from '../settings'

const LONGEST_OUTPUT = 32 * 1024 * 1024
/** In seconds of processor time: on a busy machine a sound file takes longer, but no more work. */
const WORK_LIMIT = 15

const inTurn = openQueue(2, 10)

/**
 * Reads an uploaded file in a process of its own, so that everybody else is answered meanwhile, and a file that fills
 * the memory or takes too much work ends nothing but its reader: the script at this address, which calls `serveReading`.
 * Null where it fails. `place`: whose turn in the queue it takes.
 */
export const readApart = <Result>(reader: URL, bytes: Buffer, place = '', limit = WORK_LIMIT): Promise<Result | null> => inTurn(place, async () => {
  const command = ['--max-old-space-size=512', '--import', 'tsx', fileURLToPath(reader), String(limit)]
  const reading = promisify(execFile)(process.execPath, command, { cwd: projectFolder, maxBuffer: LONGEST_OUTPUT })
  reading.child.stdin!.on('error', () => {}).end(bytes) // a reader that has ended early fails below
  return reading.then(({ stdout }) => JSON.parse(stdout), () => null)
})

/** A thread of its own looks after the limit, since a parser that runs for ever lets nothing beside it run. */
function endThisProcessAfter(seconds: number) {
  const look = `setInterval(() => process.cpuUsage().user > ${seconds * 1e6} && process.kill(process.pid, 'SIGKILL'), 100)`
  new Worker(look, { eval: true, execArgv: [] }).unref()
}

/** All that such a script does: it takes the file from its input, and writes what it has read as JSON. */
export async function serveReading(read: (bytes: Buffer) => Promise<unknown>) {
  endThisProcessAfter(Number(process.argv[2]))
  process.stdout.write(JSON.stringify(await read(await buffer(process.stdin))))
}
