/*
 * Shows the key an address is counted under: mapped IPv4 loses its prefix, IPv6 keeps four groups,
 * zeros written out.
 */
import type { IncomingMessage } from 'node:http'
import { expect, test } from 'vitest'
import { visitorOf } from './visitor'

test.each([
  ['::ffff:10.0.0.7', '10.0.0.7'],
  ['2001:db8:1:2:3:4:5:6', '2001:db8:1:2'],
  ['2001:db8::9', '2001:db8:0:0'],
  ['::1', '0:0:0:0'],
])('%s counts as %s', (remoteAddress, visitor) => {
  expect(visitorOf({ socket: { remoteAddress } } as IncomingMessage)).toBe(visitor)
})
