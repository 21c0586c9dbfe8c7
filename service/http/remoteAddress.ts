import type { IncomingMessage } from 'node:http'

/** Only the first half of an IPv6 address, since users can choose the second half themselves. */
function withoutFreeHalf(address: string): string {
  if (!address.includes(':') || address.includes('.')) return address
  return [...address.split('::')[0].split(':'), '0', '0', '0', '0'].slice(0, 4).join(':')
}

/**
 * The address from which a request comes, for limits on what one address may do. Anybody can write the
 * header, so it is used only behind our own proxy, which adds the last entry.
 */
export function remoteAddressOf({ headers, socket }: Pick<IncomingMessage, 'headers' | 'socket'>, isBehindProxy = false): string {
  const told = isBehindProxy && String(headers['x-forwarded-for'] ?? '').split(',').at(-1)!.trim()
  return withoutFreeHalf(told || socket.remoteAddress || '')
}
