import { execFile } from 'node:child_process'
import { buffer } from 'node:stream/consumers'
import { fileURLToPath } from 'node:url'
import { promisify } from 'node:util'
import { openQueue } from '../queue'
import { projectFolder } from '../settings'

const LONGEST_OUTPUT = 32 * 1024 * 1024
const TIME_LIMIT = 15_000

const inTurn = openQueue(2, 10)

/**
 * Reads an uploaded file in a process of its own, so that everybody else is answered meanwhile, and a file that fills
 * the memory or takes too long ends nothing but its reader: the script at this address, which calls `serveReading`.
 * Null where it fails. `place`: whose turn in the queue it takes.
 */
export const readApart = <Result>(reader: URL, bytes: Buffer, place = '', timeout = TIME_LIMIT): Promise<Result | null> => inTurn(place, async () => {
  const command = ['--max-old-space-size=512', '--import', 'tsx', fileURLToPath(reader)]
  const reading = promisify(execFile)(process.execPath, command, { cwd: projectFolder, maxBuffer: LONGEST_OUTPUT, timeout, killSignal: 'SIGKILL' })
  reading.child.stdin!.on('error', () => {}).end(bytes) // a reader that has ended early fails below
  return reading.then(({ stdout }) => JSON.parse(stdout), () => null)
})

/** All that such a script does: it takes the file from its input, and writes what it has read as JSON. */
export async function serveReading(read: (bytes: Buffer) => Promise<unknown>) {
  process.stdout.write(JSON.stringify(await read(await buffer(process.stdin))))
}
