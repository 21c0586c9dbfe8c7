export type NetworkType = 'wifi' | 'ethernet' | '5g' | '4g' | '3g' | '2g' | 'unknown' | 'none'

/** Only some browsers tell the type of their connection. */
interface Connection extends EventTarget {
  type?: string
  effectiveType?: 'slow-2g' | '2g' | '3g' | '4g'
}

/**
 * If the browser does not tell the type, this event on the window sets one:
 * `dispatchEvent(new CustomEvent('phonenetwork', { detail: '4g' }))`.
 */
const PLAYED = 'phonenetwork'

let played: NetworkType | undefined
addEventListener(PLAYED, event => played = (event as CustomEvent<NetworkType>).detail)

const connection = () => (navigator as { connection?: Connection }).connection

function readType(): NetworkType {
  if (!navigator.onLine) return 'none'
  if (played) return played

  const { type, effectiveType } = connection() ?? {}
  switch (type) {
    case 'wifi':
    case 'ethernet':
    case 'none': return type
    case 'cellular': return effectiveType === 'slow-2g' ? '2g' : effectiveType ?? 'unknown'
    default: return 'unknown'
  }
}

export const networkType = async () => readType()

/** Reports each change of the network's type. Returns a function that stops the reports. */
export function onNetworkChange(listener: (change: { isConnected: boolean, networkType: NetworkType }) => void): () => void {
  const stop = new AbortController()
  let known = readType()
  const check = () => {
    const type = readType()
    if (type === known) return // browsers also report a change of speed

    known = type
    listener({ isConnected: type !== 'none', networkType: type })
  }
  for (const event of ['online', 'offline', PLAYED]) addEventListener(event, check, { signal: stop.signal })
  connection()?.addEventListener('change', check, { signal: stop.signal })
  return () => stop.abort()
}
