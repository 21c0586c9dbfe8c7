import { videoFiles } from './videoFiles'

/** Time in ms without any data after which a connection counts as broken. */
const PATIENCE = 30_000

interface Transfer {
  vid: string
  url: string
  fileSize: number
  signal: AbortSignal
  onProgress: (bytes: number) => void
}

/** Downloads the missing part of a video. Throws an error if the file is not complete at the end. */
export async function transfer({ vid, url, fileSize, signal, onProgress }: Transfer) {
  let { size: held } = await videoFiles.read(vid)
  onProgress(held)
  if (held === fileSize) return

  signal.throwIfAborted()
  const line = new AbortController()
  const hangUp = () => line.abort()
  signal.addEventListener('abort', hangUp)
  let timer = 0
  const wait = () => {
    clearTimeout(timer)
    timer = window.setTimeout(hangUp, PATIENCE)
  }

  try {
    wait()
    const headers = { range: `bytes=${held}-` }
    const reply = await fetch(url, { headers, cache: 'no-store', signal: line.signal })
    if (!reply.ok || !reply.body) throw new Error(`the host answered ${reply.status}`)

    if (reply.status !== 206) { // a host that does not support ranges sends the whole file again
      await videoFiles.remove(vid)
      held = 0
    }
    const reader = reply.body.getReader()
    for (let piece = await reader.read(); !piece.done; piece = await reader.read()) {
      wait()
      await videoFiles.write(vid, held, new Blob([piece.value]))
      held += piece.value.length
      onProgress(held)
    }
    if (held !== fileSize) throw new Error(`${held} of ${fileSize} bytes came`)
  } finally {
    clearTimeout(timer)
    hangUp() // after a failed write, the host would otherwise go on sending
  }
}
