import type { IncomingMessage } from 'node:http'
import { forwarded } from './forwarded'

/** The first half of an IPv6 address: whoever has one has all that begin so. */
function network(address: string): string {
  const [start = [], end] = address.split('::').map(part => part.split(':').filter(Boolean))
  const zeros = end ? Array(Math.max(0, 8 - start.length - end.length)).fill('0') : []
  return [...start, ...zeros, ...(end ?? [])].slice(0, 4).join(':')
}

/** The IP address from which somebody comes, so that one visitor cannot use up what others may ask for. */
export function clientIpOf({ headers, socket }: IncomingMessage): string {
  const address = (forwarded(headers, 'for') ?? socket.remoteAddress ?? '').replace(/^::ffff:(?=\d+\.)/i, '')
  return address.includes(':') ? network(address) : address
}
