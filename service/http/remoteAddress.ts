import type { IncomingMessage } from 'node:http'

/** Whoever has a line with an address of the new kind may choose its second half as they like. */
function withoutFreeHalf(address: string): string {
  if (!address.includes(':') || address.includes('.')) return address
  return [...address.split('::')[0].split(':'), '0', '0', '0', '0'].slice(0, 4).join(':')
}

/**
 * Where a request comes from, for the limits on what one address may do. Anybody can write into the header, so it counts
 * only behind a proxy of one's own, which adds the last entry.
 */
export function remoteAddressOf({ headers, socket }: Pick<IncomingMessage, 'headers' | 'socket'>, isBehindProxy = false): string {
  const told = isBehindProxy && String(headers['x-forwarded-for'] ?? '').split(',').at(-1)!.trim()
  return withoutFreeHalf(told || socket.remoteAddress || '')
}
