/*
 * Checks how a visitor's address is shortened to what he is counted by, and when the headers of a
 * proxy are believed.
 */
import type { IncomingMessage } from 'node:http'
import { afterEach, expect, test } from 'vitest'
import settings from '#settings'
import { clientIpOf } from './clientIp'
import { publicUrlOf } from './forwarded'

// In 2001:db8::9 three groups are written, so five zeros fill the gap up to eight, and the first
// four groups are 2001:db8:0:0.
test.each([
  ['::ffff:10.0.0.7', '10.0.0.7'],
  ['2001:db8:1:2:3:4:5:6', '2001:db8:1:2'],
  ['2001:db8::9', '2001:db8:0:0'],
  ['::1', '0:0:0:0'],
])('%s counts as %s', (remoteAddress, clientIp) => {
  expect(clientIpOf({ headers: {}, socket: { remoteAddress } } as IncomingMessage)).toBe(clientIp)
})

// The settings object is shared by the whole module graph, so it is put back even when a test
// fails halfway.
afterEach(() => {
  settings.isBehindProxy = false
})

test('only a proxy that is trusted tells who comes and under which address', () => {
  const headers = {
    host: '127.0.0.1:8010',
    'x-forwarded-for': '10.9.9.9, 10.0.0.7',
    'x-forwarded-host': 'cards.test',
    'x-forwarded-proto': 'https',
  }
  const request = { headers, socket: { remoteAddress: '127.0.0.1' } } as unknown as IncomingMessage
  expect([clientIpOf(request), publicUrlOf(request)]).toEqual(['127.0.0.1', 'http://127.0.0.1:8010'])
  settings.isBehindProxy = true
  // Of the two forwarded addresses the last one counts, as the first may come from the visitor
  // himself.
  expect([clientIpOf(request), publicUrlOf(request)]).toEqual(['10.0.0.7', 'https://cards.test'])
})
